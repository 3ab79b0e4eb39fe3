namespace MORV.Shared;

/// <summary>An answer about the leagues.</summary>
[Tagged]
public class PvPResponse : IResponseMessage, IRefusable, IHasModifications
{
    public PvPErrorCode ErrorCode { get; set; }

    /// <summary>All that the call has changed beside what its answer says itself.</summary>
    public InventoryModifyingResponseMessage? Modifications { get; set; }

    Enum? IRefusable.RefusedWith => ErrorCode == PvPErrorCode.None ? null : ErrorCode;

    /// <summary>Brings a copy of the player to where the call has left the service's.</summary>
    public virtual void Apply(GameSession session, AnsweredCall call) => session.Apply(Modifications, call.Name);

    void IRefusable.Refuse(Enum code) => ErrorCode = code switch
    {
        PvPErrorCode own => own,
        PlayerDataResponseStatus.CantAfford => PvPErrorCode.CantAfford,
        PlayerDataResponseStatus.EmptyTeam or PlayerDataResponseStatus.InvalidTeam or PlayerDataResponseStatus.MercenaryNotAllowed
            => PvPErrorCode.InvalidAttackTeam,
        PlayerDataResponseStatus.NoGameSession => PvPErrorCode.LoadDataError,
        PlayerDataResponseStatus.OutOfDateRequest => PvPErrorCode.OutOfDateRequest,
        PlayerDataResponseStatus.SystemDisabled => PvPErrorCode.SystemDisabled,
        _ => PvPErrorCode.InvalidRequestParam,
    };
}
