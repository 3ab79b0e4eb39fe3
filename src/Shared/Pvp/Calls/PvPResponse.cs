namespace MORV.Shared;

/// <summary>The response to a league call.</summary>
[Tagged]
public class PvPResponse : IResponseMessage, IRefusable, IHasModifications
{
    public PvPErrorCode ErrorCode { get; set; }

    /// <summary>All changes that aren't contained in the other properties of the response.</summary>
    public InventoryModifyingResponseMessage? Modifications { get; set; }

    Enum? IRefusable.RefusedWith => ErrorCode == PvPErrorCode.None ? null : ErrorCode;

    /// <summary>Updates the game's copy of the player's data, so that it matches the service's.</summary>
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
