namespace Platform.Networking;

public sealed partial class WWWManager
{
    /// <summary>How far a request is; final from <see cref="UnknownError"/> on. From 400 on it is the HTTP code, named or not.</summary>
    public enum Status
    {
        Initialized,
        Queued,
        InProgress,
        Validating,
        UnknownError,

        /// <summary>A transaction for nobody.</summary>
        Invalid,
        QueueFull,

        /// <summary>The settings forbid this kind of network.</summary>
        Unavailable,
        NoConnection,
        UnableToRetrieveToken,
        InvalidToken,
        CRCMismatch,
        Stalled,
        TransactionCanceled,
        DeviceBanned,
        OutOfDate,
        Success = 200,
        NotModified = 304,
        BadRequest = 400,
        Unauthorized,
        PaymentRequired,
        Forbidden,
        NotFound,
        MethodNotAllowed,
        NotAcceptable,
        ProxyAuthenticationRequired,

        /// <summary>Also when it is our own patience that ran out.</summary>
        TimedOut,
        Conflict,
        Gone,
        LengthRequired,
        PreconditionFailed,
        RequestEntityTooLarge,
        RequestURITooLong,
        UnsupportedMediaType,
        RequestedRangeNotSatisfiable,
        ExpectationFailed,
        InternalServerError = 500,
        NotImplemented,
        BadGateway,
        ServiceUnavailable,
        GatewayTimeout,
        HTTPVersionNotSupported,
        NetworkAuthenticationRequired = 511,
    }
}
