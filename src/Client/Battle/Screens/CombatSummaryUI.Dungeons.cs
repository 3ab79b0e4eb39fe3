namespace MORV.Client;

// After a dungeon's fight the player can go straight into the next one.
public sealed partial class CombatSummaryUI
{
    private readonly SceneObject? m_dungeonAnchor, m_cellarsTip, m_bigTableTip;
    private readonly CoreButton? m_nextLevelButton;

    /// <summary>The same dungeon with the same team, so many levels deeper.</summary>
    /// <returns>Null without a dungeon, past its last level, or while the level is locked.</returns>
    public static CombatPhaseInitInfo? CreateDungeonInitInfo(CombatPhaseInitInfo initInfo, int offset)
    {
        int index = initInfo.DungeonDifficultyIndex + offset;
        if (initInfo.Dungeon is not { } dungeon || dungeon.GetDifficultyLevel(index, Session.Loader) is not { } level
            || !Session.IsDungeonDifficultyLevelUnlocked(dungeon, index))
            return null;
        var next = CombatPhaseInitInfo.CreateDungeonInitInfo(
            Session, dungeon, index, level, initInfo.PlayerTeam?.CombatantIDs, dungeon.CreateEncounterOwner(Session, index));
        next.AllowedHeroDescriptorTIDs = dungeon.AllowedHeroDescriptorTIDs;
        return next;
    }

    private void ShowDungeonButtons(bool won)
    {
        m_dungeonAnchor?.IsActive = m_initInfo?.Dungeon is not null;
        m_nextLevelButton?.Owner.IsActive = won && m_initInfo is not null && CreateDungeonInitInfo(m_initInfo, 1) is not null;
        var dungeons = Session.DungeonSettings;
        m_cellarsTip?.IsActive = DungeonTypeData.IsDungeonTypeUnlocked(Session, dungeons.RotatingDungeonUnlockRequirementListTID);
        m_bigTableTip?.IsActive = HomePhase.HasWayTo(HomePhase.Destination.BossBattle)
            && DungeonTypeData.IsDungeonTypeUnlocked(Session, dungeons.BossBattleUnlockRequirementListTID);
    }

    private void OnNextLevelClicked() => EnterAgain(1);

    private void OnReplayClicked() => EnterAgain(0);

    private void EnterAgain(int offset)
    {
        if (m_initInfo is not { Dungeon: { } dungeon } || CreateDungeonInitInfo(m_initInfo, offset) is not { } next)
            return;
        if (dungeon.GetTriesToEnter(Session) > 0)
            Leave(() => next.TryOpenCharacterSelectUI());
        else if (!dungeon.OfferPatronageForAttempts())
            MessageBox.OK(Session.LocSettings.m_noMoreAttemptsAvailable);
    }

    /// <summary>Where a video or patronage brings a further share, the rewards have a screen of their own first.</summary>
    private void Leave(Action goOn)
    {
        var rewards = m_unseenRewards;
        m_unseenRewards = [];
        if (rewards.Count == 0 || m_initInfo?.Owner is not DungeonEncounterOwner owner || !RewardsUI.OffersFurtherShare(owner)
            || RewardsUI.OpenUI(rewards, RewardsUI.Type.Victory, goOn, owner) is null)
            goOn();
    }
}
