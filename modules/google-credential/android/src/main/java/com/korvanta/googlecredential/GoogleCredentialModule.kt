package com.korvanta.googlecredential

import androidx.credentials.CredentialManager
import androidx.credentials.CredentialOption
import androidx.credentials.GetCredentialRequest
import androidx.credentials.exceptions.GetCredentialCancellationException
import androidx.credentials.exceptions.NoCredentialException
import com.google.android.gms.common.ConnectionResult
import com.google.android.gms.common.GoogleApiAvailability
import com.google.android.libraries.identity.googleid.GetGoogleIdOption
import com.google.android.libraries.identity.googleid.GetSignInWithGoogleOption
import com.google.android.libraries.identity.googleid.GoogleIdTokenCredential
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Coroutine
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Google sign-in through Android's Credential Manager. */
class GoogleCredentialModule : Module() {
  private var webClientId = ""

  override fun definition() = ModuleDefinition {
    Name("KorvantaGoogleCredential")

    Function("configure") { options: Map<String, String> ->
      webClientId = options.getValue("webClientId")
    }

    AsyncFunction("checkPlayServices") {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      val status = GoogleApiAvailability.getInstance().isGooglePlayServicesAvailable(context)
      if (status != ConnectionResult.SUCCESS) throw PlayServicesNotAvailableException(status)
    }

    AsyncFunction("signIn") Coroutine { ->
      answer(googleIdOption())
    }

    AsyncFunction("createAccount") Coroutine { ->
      answer(googleIdOption())
    }

    AsyncFunction("presentExplicitSignIn") Coroutine { ->
      answer(GetSignInWithGoogleOption.Builder(webClientId).build())
    }
  }

  private fun googleIdOption() =
    GetGoogleIdOption.Builder()
      .setServerClientId(webClientId)
      .setFilterByAuthorizedAccounts(false)
      .build()

  private suspend fun answer(option: CredentialOption): Map<String, Any> {
    val activity = appContext.throwingActivity
    val request = GetCredentialRequest.Builder().addCredentialOption(option).build()
    return try {
      val credential = CredentialManager.create(activity).getCredential(activity, request).credential
      val idToken = GoogleIdTokenCredential.createFrom(credential.data).idToken
      mapOf("type" to "success", "data" to mapOf("idToken" to idToken))
    } catch (none: NoCredentialException) {
      mapOf("type" to "noSavedCredentialFound")
    } catch (cancelled: GetCredentialCancellationException) {
      mapOf("type" to "cancelled")
    }
  }
}

private class PlayServicesNotAvailableException(status: Int) :
  CodedException("PLAY_SERVICES_NOT_AVAILABLE", "Google Play services are unusable (status $status)", null)
