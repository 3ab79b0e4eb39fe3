namespace MORV.Client;

/// <summary>An alert with a state for each group of dungeons, by group id. The last unlocked dungeon of a group decides.</summary>
public abstract class DungeonGroupAlertHandler : MappedAlertHandlerT<int>
{
    public sealed override void Initialize()
    {
        Session.OnDungeonsUpdated += UpdateState;
        UpdateState();
    }

    public sealed override void Reset() => UpdateState();

    protected abstract bool ShouldAlert(DungeonTemplate dungeon);

    private void UpdateState()
    {
        foreach (var dungeon in Session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(Session.Loader))
        {
            if (dungeon.IsUnlocked(Session))
                SetAlertActive(dungeon.GroupID, ShouldAlert(dungeon));
        }
    }
}

public sealed class UnlockedDungeonAttemptsRemainingAlertHandler : DungeonGroupAlertHandler
{
    public override string AlertName => "UnlockedDungeonAttemptsRemaining";

    protected override bool ShouldAlert(DungeonTemplate dungeon) => Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon) > 0;
}

public sealed class UnseenUnlockedDungeonAlertHandler : DungeonGroupAlertHandler
{
    public override string AlertName => "UnseenUnlockedDungeon";

    /// <summary>Updates the alert of a single group. It stays active until the service has confirmed that the group was seen.</summary>
    [PublicAPI]
    public void OnDungeonGroupSeenUpdate(int groupID) =>
        SetAlertActive(groupID, Session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(groupID) is { GroupUnseen: true });

    protected override bool ShouldAlert(DungeonTemplate dungeon) => Session.GetDungeonGroupSaveData(dungeon) is { GroupUnseen: true };
}
