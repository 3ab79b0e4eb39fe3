namespace MORV.Shared;

/// <summary>The answer to every call about segments.</summary>
public sealed class SegmentResponse : IRefusable
{
    public enum ResponseStatus { Success, Disabled, Error }

    public ResponseStatus Status { get; set; }

    /// <summary>All that the player is in now. Where two set the same value, the later wins.</summary>
    public List<string> ActiveSegments { get; set; } = [];

    Enum? IRefusable.RefusedWith => Status == ResponseStatus.Success ? null : Status;

    void IRefusable.Refuse(Enum code) => Status = code as ResponseStatus? ?? ResponseStatus.Error;
}
