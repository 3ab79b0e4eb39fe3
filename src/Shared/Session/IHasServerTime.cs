namespace MORV.Shared;

/// <summary>A response that contains the service's time. The service sets it for every response, even if the call was refused.</summary>
public interface IHasServerTime
{
    /// <summary>In Unix milliseconds.</summary>
    long ServerTime { get; set; }
}
