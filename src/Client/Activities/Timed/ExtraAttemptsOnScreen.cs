namespace MORV.Client;

/// <summary>More tries in a place that is always there: a click leads to it. As a place where things are found it doesn't count.</summary>
internal abstract class ExtraAttemptsOnScreen<TTemplate>(TTemplate it, HomePhase.Destination destination) : ActivityOnScreen<TTemplate>(it)
    where TTemplate : MORVActivityTemplate
{
    /// <summary>What opens the place.</summary>
    protected abstract int UnlockRequirementsTID { get; }

    public override bool CanGoToLocation(MORVActivityInstance instance) => DungeonTypeData.IsDungeonTypeUnlocked(Session, UnlockRequirementsTID);

    protected override void Open(MORVActivityInstance instance) => GameModeHelpers.TryChangeGameMode(() => HomePhase.OpenOnTop(destination));
}

internal sealed class ExtraDungeonAttemptsOnScreen(ExtraDungeonAttemptsActivityTemplate it)
    : ExtraAttemptsOnScreen<ExtraDungeonAttemptsActivityTemplate>(it, HomePhase.Destination.RotatingDungeon)
{
    protected override int UnlockRequirementsTID => Session.DungeonSettings.RotatingDungeonUnlockRequirementListTID;
}

internal sealed class ExtraHeroArenaAttemptsOnScreen(ExtraHeroArenaAttemptsActivityTemplate it)
    : ExtraAttemptsOnScreen<ExtraHeroArenaAttemptsActivityTemplate>(it, HomePhase.Destination.HeroArena)
{
    protected override int UnlockRequirementsTID => Session.DungeonSettings.HeroArenaUnlockRequirementListTID;
}

internal sealed class ExtraBossBattleAttemptsOnScreen(ExtraBossBattleAttemptsActivityTemplate it)
    : ExtraAttemptsOnScreen<ExtraBossBattleAttemptsActivityTemplate>(it, HomePhase.Destination.BossBattle)
{
    protected override int UnlockRequirementsTID => Session.DungeonSettings.BossBattleUnlockRequirementListTID;
}
