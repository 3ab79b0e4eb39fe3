namespace MORV.Shared;

/// <summary>One difficulty level of a dungeon: its battle, the strength of its enemies, and the cost of entering.</summary>
[CreateETLObjectType("dungeondifficultylevel")]
public sealed class DungeonDifficultyLevelTemplate : EncounterCardTemplate
{
    /// <summary>The enemy whose portrait stands for the level.</summary>
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_enemyDisplayTID;

    public ProgressionDataProvider? m_progression;
    private readonly LocalizationText m_rewardDisplayText = new();
    public int m_entryCost;

    public int EnemyDisplayTID => m_enemyDisplayTID;
    public LocalizationText RewardDisplayText => m_rewardDisplayText;
    public int EntryCost => m_entryCost;

    public SerializedProgressionState? GetProgression(EventParticipant participant) => m_progression?.GetProgression(participant);

    public override CurrencyAmount GetEntranceCost(GameSession session) => new(AccountingHelpers.DICEROLLS_CURRENCY, m_entryCost);

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_progression is null)
            report.Error(this, nameof(m_progression), "the level doesn't say how strong its enemies are");
        if (m_winRewards is null)
            report.Error(this, nameof(m_winRewards), "without rewards, the level can't be swept");
    }
}
