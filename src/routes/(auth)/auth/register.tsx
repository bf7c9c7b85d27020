/*
 * The screen takes no route parameters, so it is exported directly as the route.
 */
import { page } from '@/pages/page';

export default page('RegisterScreen');
