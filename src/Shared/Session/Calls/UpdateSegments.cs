namespace MORV.Shared;

/// <summary>The response to all calls about segments.</summary>
public sealed class SegmentResponse : IRefusable
{
    public enum ResponseStatus { Success, Disabled, Error }

    public ResponseStatus Status { get; set; }

    /// <summary>All segments of the player. If several of them set the same value, the last one takes precedence.</summary>
    public List<string> ActiveSegments { get; set; } = [];

    Enum? IRefusable.RefusedWith => Status == ResponseStatus.Success ? null : Status;

    void IRefusable.Refuse(Enum code) => Status = code as ResponseStatus? ?? ResponseStatus.Error;
}
