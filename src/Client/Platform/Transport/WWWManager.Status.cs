namespace Platform.Networking;

public sealed partial class WWWManager
{
    /// <summary>
    /// The state of a request. It is final from <see cref="UnknownError"/> on. Values from 200 on are HTTP status codes. Errors,
    /// from 400 on, can also have codes without a name here.
    /// </summary>
    public enum Status
    {
        Initialized,
        Queued,
        InProgress,
        Validating,
        UnknownError,

        /// <summary>A transaction without a valid contact id.</summary>
        Invalid,
        QueueFull,

        /// <summary>The settings don't allow this type of network.</summary>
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

        /// <summary>Also used for a missing local file, and for a host that can't be reached.</summary>
        NotFound,
        MethodNotAllowed,
        NotAcceptable,
        ProxyAuthenticationRequired,

        /// <summary>Also used for the client's own time-out.</summary>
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
