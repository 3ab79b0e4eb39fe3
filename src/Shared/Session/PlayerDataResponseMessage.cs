namespace MORV.Shared;

/// <summary>A response of the game service.</summary>
public interface IResponseMessage;

/// <summary>
/// A response that only contains whether the call has succeeded. Derived classes contain more, and can apply themselves to a session.
/// </summary>
[Tagged]
public class PlayerDataResponseMessage : IResponseMessage, IRefusable
{
    public PlayerDataResponseStatus Status { get; set; }

    /// <summary>False if a property is missing that is needed to apply the response, which then counts as corrupt.</summary>
    public virtual bool IsWhole => true;

    Enum? IRefusable.RefusedWith => Status.IsRefusal() ? Status : null;

    /// <summary>
    /// Updates the game's copy of the player's data, so that it matches the service's. The caller receives the response afterwards.
    /// </summary>
    public virtual void Apply(GameSession session, AnsweredCall call) { }

    /// <summary>Applies changes that must wait until the caller has received the response, such as the progress of a turn.</summary>
    public virtual void ApplyAfterwards(GameSession session, AnsweredCall call) { }

    void IRefusable.Refuse(Enum code) => Status = code as PlayerDataResponseStatus? ?? PlayerDataResponseStatus.InvalidRequest;
}
