namespace MORV.Shared;

/// <summary>An answer of the game service.</summary>
public interface IResponseMessage;

/// <summary>An answer that says only whether the call succeeded. Those below it say more, and know how to apply that.</summary>
[Tagged]
public class PlayerDataResponseMessage : IResponseMessage, IRefusable
{
    public PlayerDataResponseStatus Status { get; set; }

    /// <summary>False: a member is missing without which it can't be applied, and it counts as corrupt.</summary>
    public virtual bool IsWhole => true;

    Enum? IRefusable.RefusedWith => Status.IsRefusal() ? Status : null;

    /// <summary>Brings a copy of the player to where the call has left the service's. The caller hears of the answer afterwards.</summary>
    public virtual void Apply(GameSession session, AnsweredCall call) { }

    /// <summary>What has to wait until the caller has heard of the answer: a turn that moves on, say.</summary>
    public virtual void ApplyAfterwards(GameSession session, AnsweredCall call) { }

    void IRefusable.Refuse(Enum code) => Status = code as PlayerDataResponseStatus? ?? PlayerDataResponseStatus.InvalidRequest;
}
