namespace MORV.Shared;

/// <summary>The status in the response of a platform service.</summary>
public static class RestStatus
{
    public const int OK = 0;
    public const int ERROR = 1;
    public const int MISSING_REQUIRED = 100;
    public const int INVALID_CID = 201;
    public const int ACCOUNT_BANNED = 203;
    public const int DISABLED_CID = 204;
    public const int DEVICE_BANNED = 205;
    public const int INVALID_TOKEN = 206;
    public const int EXPIRED_TOKEN = 207;
    public const int AUTHENTICATOR_IN_USE = 1023;
    public const int DISABLED_PROFILE = 1027;
    public const int LOGIN_FAILED = 1033;
    public const int BANNED_COUNTRY = 1034;
    public const int INVALID_LINK_CODE = 1040;
    public const int TOO_MANY_LINK_ATTEMPTS = 1041;
    public const int ALREADY_LINKED = 1042;
}
