namespace MORV.Shared;

/// <summary>Sets a new level and experience. The previous values are only used for display.</summary>
public abstract class UserSaveModification_Progress : UserSaveModification
{
    public int NewLevel { get; set; }
    public int NewXP { get; set; }
    public int PrevLevel { get; set; }
    public int PrevXP { get; set; }

    /// <summary>The SKU under which gains are shown, or null if they aren't.</summary>
    protected virtual string? SKU => null;

    public abstract IProgressionSaveData RecordIn(UserSaveData userSave);

    public override void ApplyModification(UserSaveData userSave)
    {
        var record = RecordIn(userSave);
        record.SetLevel(NewLevel);
        record.SetXP(NewXP);
    }

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList)
    {
        if (NewXP != PrevXP)
            session.ItemFactory.GetCreator(SKU)?.BuildDisplayInfo(session, NewXP - PrevXP, outList);
    }
}

public sealed class UserSaveModification_PlayerProgress : UserSaveModification_Progress
{
    protected override string SKU => AccountingHelpers.PLAYER_XP_SKU;

    public override IProgressionSaveData RecordIn(UserSaveData userSave) => userSave.PlayerProgression;
}

public sealed class UserSaveModification_VipProgress : UserSaveModification_Progress
{
    protected override string SKU => AccountingHelpers.VIP_XP_SKU;

    public override IProgressionSaveData RecordIn(UserSaveData userSave) => userSave.VipProgression;
}

public sealed class UserSaveModification_DisplayedPlayerProgress : UserSaveModification_Progress
{
    public override IProgressionSaveData RecordIn(UserSaveData userSave) => userSave.DisplayedPlayerProgression;
}

public sealed class UserSaveModification_DisplayedVipProgress : UserSaveModification_Progress
{
    public override IProgressionSaveData RecordIn(UserSaveData userSave) => userSave.DisplayedVipProgression;
}
