namespace MORV.Shared;

/// <summary>An answer that tells the service's clock. The service fills it in, also in a refusal.</summary>
public interface IHasServerTime
{
    /// <summary>In Unix milliseconds.</summary>
    long ServerTime { get; set; }
}
