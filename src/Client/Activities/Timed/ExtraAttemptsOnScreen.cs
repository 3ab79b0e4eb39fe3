namespace MORV.Client;

/// <summary>The screen half of an activity that gives more attempts in a permanent place. A click leads there.</summary>
internal abstract class ExtraAttemptsOnScreen<TTemplate>(TTemplate rule, HomePhase.Destination destination) : ActivityOnScreen<TTemplate>(rule)
    where TTemplate : MORVActivityTemplate
{
    /// <summary>The requirements that unlock the place.</summary>
    protected abstract int UnlockRequirementsTID { get; }

    public override bool CanGoToLocation(MORVActivityInstance instance) => DungeonTypeData.IsDungeonTypeUnlocked(Session, UnlockRequirementsTID);

    protected override void Open(MORVActivityInstance instance) => GameModeHelpers.TryChangeGameMode(() => HomePhase.GoToDestination(destination));
}

internal sealed class ExtraDungeonAttemptsOnScreen(ExtraDungeonAttemptsActivityTemplate rule)
    : ExtraAttemptsOnScreen<ExtraDungeonAttemptsActivityTemplate>(rule, HomePhase.Destination.RotatingDungeon)
{
    protected override int UnlockRequirementsTID => Session.DungeonSettings.RotatingDungeonUnlockRequirementListTID;
}

internal sealed class ExtraHeroArenaAttemptsOnScreen(ExtraHeroArenaAttemptsActivityTemplate rule)
    : ExtraAttemptsOnScreen<ExtraHeroArenaAttemptsActivityTemplate>(rule, HomePhase.Destination.HeroArena)
{
    protected override int UnlockRequirementsTID => Session.DungeonSettings.HeroArenaUnlockRequirementListTID;
}

internal sealed class ExtraBossBattleAttemptsOnScreen(ExtraBossBattleAttemptsActivityTemplate rule)
    : ExtraAttemptsOnScreen<ExtraBossBattleAttemptsActivityTemplate>(rule, HomePhase.Destination.BossBattle)
{
    protected override int UnlockRequirementsTID => Session.DungeonSettings.BossBattleUnlockRequirementListTID;
}
