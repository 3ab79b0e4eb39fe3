using static MORV.Client.HomePhase;

namespace MORV.Client;

/// <summary>The screen half of most kinds, which have a list of their dungeons in the hub.</summary>
internal abstract class DungeonKindWithList<TKind>(TKind rule, Destination destination) : OnScreen<TKind>(rule), IDungeonKindOnScreen
    where TKind : DungeonTypeData
{
    public Destination HomePhaseDestination => destination;

    protected abstract int ListUITID { get; }

    public void OpenUI() => DungeonUI.OpenUI<DungeonUI>(ListUITID);

    public abstract void OpenDifficultySelectionUI(DungeonTemplate template, int groupID);

    public bool HasCompletedTutorial() => AssetCacher.Instance.CacheAsset<SceneObject>(ListUITID)?.Get<DungeonUI>()?.HasCompletedTutorial() == true;
}

internal sealed class RotatingDungeonOnScreen(RotatingDungeonData rule) : DungeonKindWithList<RotatingDungeonData>(rule, Destination.RotatingDungeon)
{
    protected override int ListUITID => MORVUISettings.Instance.RotatingDungeonsUITID;

    public override void OpenDifficultySelectionUI(DungeonTemplate template, int groupID) => DungeonDifficultyListUI.OpenUI(
        groupID == DungeonTypeData.ARMORY_GROUP_ID
            ? MORVUISettings.Instance.ArmoryDifficultyListUITID
            : MORVUISettings.Instance.RotatingDungeonsDifficultyListUITID,
        template, RotatingDungeonRuneManager.Instance.ActiveRuneSet?.RecommendedHeroesSetTID ?? tid.NULL);
}

internal sealed class HeroArenaOnScreen(HeroArenaData rule) : DungeonKindWithList<HeroArenaData>(rule, Destination.HeroArena)
{
    protected override int ListUITID => MORVUISettings.Instance.HeroArenaUITID;

    public override void OpenDifficultySelectionUI(DungeonTemplate template, int groupID) => DungeonDifficultyListUI.OpenUI(
        groupID == DungeonTypeData.HERO_ARENA_ACTIVITY_GROUP_ID ? tid.NULL : MORVUISettings.Instance.HeroArenaDifficultyListUITID,
        template, tid.NULL);
}

internal sealed class BossBattleOnScreen(BossBattleData rule) : DungeonKindWithList<BossBattleData>(rule, Destination.BossBattle)
{
    protected override int ListUITID => MORVUISettings.Instance.BossBattleUITID;

    public override void OpenDifficultySelectionUI(DungeonTemplate template, int groupID) =>
        DungeonDifficultyListUI.OpenUI(MORVUISettings.Instance.BossBattleDifficultyListUITID, template, template.RecommendedHeroesSetTID);
}

/// <summary>The screen half of the strongholds. They have a map of their own, so there is no list to open.</summary>
internal sealed class FactionStrongholdOnScreen(FactionStrongholdData rule) : OnScreen<FactionStrongholdData>(rule), IDungeonKindOnScreen
{
    public Destination HomePhaseDestination => Destination.FactionStrongholds;

    public void OpenUI()
    {
    }

    public void OpenDifficultySelectionUI(DungeonTemplate template, int groupID) => DungeonDifficultyListUI.OpenUI(
        MORVUISettings.Instance.FactionStrongholdsDifficultyListUITID, template, template.RecommendedHeroesSetTID);

    public void GoToProgressLocation()
    {
    }

    public void OpenBonusAttemptPurchaseUI(DungeonTemplate template, Action onConfirm, Action? onCancel)
    {
        var texts = Session.LocSettings;
        var isAtTheDoor = UIManager.Instance.GetUI<DungeonDifficultyListUI>() is { IsLive: true };
        var faction = Rule.GetFactionName(Session.Loader);
        UnlockConfirmationUI.OpenUI(
            template.BonusAttemptCost,
            isAtTheDoor ? texts.FactionStrongholdsUseKeyForBonusAttemptTitle : texts.FactionStrongholdsPurchaseBonusAttemptsTitle,
            MadlibBlock.With("FACTION", faction),
            isAtTheDoor ? texts.FactionStrongholdsUseKeyForBonusAttemptsBody : texts.FactionStrongholdsPurchaseBonusAttemptsBody,
            MadlibBlock.With("FACTION", faction), onConfirm, onCancel,
            isAtTheDoor ? "DUNGEON_KEY_TRY" : "DUNGEON_BUY_TRY");
    }
}
