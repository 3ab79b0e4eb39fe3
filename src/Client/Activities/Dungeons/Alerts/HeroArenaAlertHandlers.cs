namespace MORV.Client;

public sealed class HeroArenaAttemptsRemainingAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "HeroArenaAttemptsRemaining";

    protected override bool ShouldAlert() =>
        DungeonTypeData.IsDungeonTypeUnlocked(Session, Session.DungeonSettings.HeroArenaUnlockRequirementListTID)
        && Session.DungeonSaveData.HeroArenaAttemptsRemaining > 0;
}

/// <summary>Active from the daily renewal of the attempts until the player opens the arena's list.</summary>
public sealed class HeroArenaResetAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "HeroArenaReset";

    protected override bool ShouldAlert() =>
        DungeonTypeData.IsDungeonTypeUnlocked(Session, Session.DungeonSettings.HeroArenaUnlockRequirementListTID)
        && !Session.DungeonSaveData.DungeonResetSeen("Hero Arena");
}
