namespace Platform.Login;

/// <summary>Receives the callbacks of an <see cref="IGooglePlayBridge"/>, on any thread.</summary>
public abstract class GPLoginListener
{
    public enum AuthErrorType
    {
        AUTH_SUCCESS,
        AUTH_CANCEL,
        AUTH_EXCEPTION,
        AUTH_FAILURE_GETSERVERAUTHCODE,
        AUTH_FAILURE_GETIDTOKEN,
        AUTH_FAILURE_SIGNIN,
        AUTH_FAILURE_GOOGLEPLAYSERVICES,
        AUTH_FAILURE_NORESOLUTION,
    }

    public enum InvitationResultCode { RESULT_OK = -1, RESULT_CANCELED }

    public abstract void Authenticated(bool success, AuthErrorType authErrorType, int errorCode);

    public abstract void OnFriendsLoaded(IReadOnlyList<GPPlayer?>? friends, bool success);

    public abstract void OnImageLoaded(bool success, GPIcon icon);

    public abstract void OnInvitationLoaded(bool success);

    public abstract void OnInvitationsSent(int count, InvitationResultCode errorCode);

    public abstract void OnUserLoaded(string userID, GPPlayer? user, bool success);
}
