namespace MORV.Shared;

/// <summary>The status of the envelope around the response to a call. The response itself has its own status.</summary>
public static class WebResponseCodes
{
    public const int OK = 0;
    public const int ERROR = 1;
    public const int EXCEPTION = 2;
    public const int AUTH_FAILED = 3;
    [PublicAPI] public const int SERVICE_UNLOADED = 4;
    [PublicAPI] public const int NO_HOST = 5;
    [PublicAPI] public const int MISSING_SERVICE_NAME = 6;
    public const int INVALID_SERVICE = 7;
    public const int OUT_OF_DATE = 8;
    public const int TOKEN_REQUIRED = 25;
}
