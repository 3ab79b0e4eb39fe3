namespace MORV.Client;

/// <summary>The reward of a goblin, shown above its head on the board. The amount rises when another goblin was defeated.</summary>
public sealed class LootLagoonGoblinRewardUI : AttachedToWorldObjectUI
{
    private const string ANIM_REWARD_GAIN_TRIGGER = "tRewardGain";

    [FromLayout] private readonly Image? m_rewardIcon;
    [FromLayout] private readonly Label? m_rewardText;
    [FromLayout] private readonly Vector3 m_worldOffset;
    [FromLayout, TemplateIDField] private readonly int m_inspectorUITID;
    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly NamedObject m_namedObject = null!;

    private EncounterCardTemplate? m_encounter;
    private SKUAmount? m_reward;

    /// <summary>Whether the amount is currently rising.</summary>
    public bool IsAnimating { get; private set; }

    protected override bool TakesClicks => true;

    private static LootLagoonActivityTemplate? Lagoon => Session.CurrentGameMode as LootLagoonActivityTemplate;

    public void InitGoblinRewardUI(TileAppearanceVisual tile, int goblinIndex)
    {
        if (Lagoon is not { } lagoon)
            return;

        IsAnimating = false;
        m_encounter = Session.Loader.LoadAsset<EncounterCardTemplate>(lagoon.GoblinEncounters.ElementAtOrDefault(goblinIndex));
        m_reward = Session.ActivitySaveData.LootLagoonRewards.ElementAtOrDefault(goblinIndex);
        if (m_reward is not null)
        {
            m_rewardIcon?.ApplySprite(LootLagoonHelpers.GetDisplayInfo(m_reward)?.SpriteTID ?? tid.NULL);
            UpdateRewardText(0);
        }
        Init(tile.FaceOffOpponent ?? tile, m_worldOffset, tile.Owner.GetAbove<BoardAppearanceVisual>()?.Camera);
        m_namedObject.NamePostfix = $"_{goblinIndex}";
    }

    /// <param name="animationTimeSecs">If positive, the amount rises from what it was before the last goblin was defeated.</param>
    public void UpdateRewardText(float animationTimeSecs)
    {
        if (Lagoon is not { } lagoon)
            return;

        var fallen = Session.ActivitySaveData.LootLagoonDefeatedGoblinCount;
        if (animationTimeSecs > 0 || Session.ActivityState.LootLagoonGoblinSpotlightNeeded)
            fallen = Math.Max(0, fallen - 1);

        // For a loot box, show how many things are in it. Only the service knows which ones.
        List<SKUAmount> parts = [];
        AccountingHelpers.DecomposeSKUWithCombine(m_reward, Session, parts, new SubtractiveRandom(VisualRandom.Shared.Next()));
        m_rewardText?.Owner.IsActive = parts.Count > 0;
        if (parts.Count == 0)
            return;
        m_rewardText?.SetMadlibArgs("AMT", lagoon.GetScaledAmount(parts[0].Amount, fallen));
        if (animationTimeSecs != 0)
            StartRoutine(AnimateToRewardIncrease(
                lagoon.GetScaledAmount(parts[0].Amount, fallen), lagoon.GetScaledAmount(parts[0].Amount, fallen + 1), animationTimeSecs));
    }

    public IEnumerator AnimateToRewardIncrease(int startValue, int endValue, float durationSecs)
    {
        IsAnimating = true;
        m_animator?.SetTrigger(ANIM_REWARD_GAIN_TRIGGER);
        var timer = new TimerAbsolute(durationSecs);
        timer.Reset();
        while (!timer.ShouldFire)
        {
            m_rewardText?.SetMadlibArgs("AMT", (int)float.Lerp(startValue, endValue, timer.NormalizedTime));
            yield return null;
        }

        m_rewardText?.SetMadlibArgs("AMT", endValue);
        IsAnimating = false;
    }

    /// <summary>Shows the reward without the multiplier.</summary>
    [FromLayout]
    public void OnTap() => UIManager.OpenTracked<LootLagoonGoblinInspectorUI>(m_inspectorUITID)?.Initialize(m_encounter, m_reward);

    /// <summary>Keeps the label below the counters, unless the goblin itself is above the visible area.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_attached!.AnchoredPosition.Y < Owner.Box!.Area.Height / 2)
            KeepUnderCounters();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        IsAnimating = false;
    }
}

/// <summary>Shows the reward above a goblin that still blocks its tile.</summary>
internal sealed class LootLagoonGoblinDisplayTypeOnScreen(LootLagoonGoblinDisplayType rule)
    : OnScreen<LootLagoonGoblinDisplayType>(rule), IBlockadeOnScreen
{
    public void OnBlockadeShown(TileAppearanceVisual tile) =>
        UIManager.OpenTracked<LootLagoonGoblinRewardUI>(MORVUISettings.Instance.LootLagoonGoblinRewardUITID)
            ?.InitGoblinRewardUI(tile, Rule.m_goblinIndex);
}
