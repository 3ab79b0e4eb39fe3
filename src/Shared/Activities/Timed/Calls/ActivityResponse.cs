namespace MORV.Shared;

/// <summary>An answer from the activity service.</summary>
[Tagged]
public class ActivityResponse(ActivityErrorCode errorCode = ActivityErrorCode.None) : IRefusable, IHasModifications
{
    public ActivityErrorCode ErrorCode { get; set; } = errorCode;

    public InventoryModifyingResponseMessage? ModificationMessage { get; set; }

    Enum? IRefusable.RefusedWith => ErrorCode == ActivityErrorCode.None ? null : ErrorCode;

    InventoryModifyingResponseMessage? IHasModifications.Modifications
    {
        get => ModificationMessage;
        set => ModificationMessage = value;
    }

    void IRefusable.Refuse(Enum code) => Refuse(code);

    protected virtual void Refuse(Enum code) => ErrorCode = code as ActivityErrorCode? ?? ActivityErrorCode.MessageCorrupted;
}

/// <summary>An answer that can also carry an error of the game.</summary>
public class MORVActivityResponse : ActivityResponse
{
    public MORVActivityResponse()
    {
    }

    public MORVActivityResponse(PlayerDataResponseStatus status) => Refuse(status);

    public PlayerDataResponseStatus Status { get; set; }

    protected sealed override void Refuse(Enum code)
    {
        Status = code as PlayerDataResponseStatus? ?? PlayerDataResponseStatus.None;
        ErrorCode = Status != PlayerDataResponseStatus.None
            ? ActivityErrorCode.GameError
            : code as ActivityErrorCode? ?? ActivityErrorCode.None;
    }
}
