namespace MORV.Shared;

/// <summary>How strong the enemies of each floor are.</summary>
[CreateETLObjectType("towerenemydifficultylist")]
public sealed class TowerEnemyDifficultyList : BaseEnemyDifficultyList
{
    private readonly TowerProgressionStateList m_progressionList = [];

    public IReadOnlyList<TowerProgressionState> ProgresionList => m_progressionList;

    public override SerializedProgressionState? GetProgression(int index) => m_progressionList.ElementAtOrDefault(index);

    public SerializedProgressionState? GetBossProgression(int index) =>
        m_progressionList.ElementAtOrDefault(index)?.GetBossProgression();

    [PublicAPI]
    public IReadOnlyList<SKUAmount>? GetBonusReward(int index) => m_progressionList.ElementAtOrDefault(index)?.BonusRewards;
}

public sealed class TowerProgressionState : SerializedProgressionState
{
    /// <summary>Null if the boss is as strong as the other enemies.</summary>
    public SerializedProgressionState? m_bossOverride;

    /// <summary>Paid when the floor is completed.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_bonusRewards = [];

    /// <summary>
    /// The team power needed to win the section that begins on this floor without playing it, if the section gives talent points.
    /// </summary>
    private readonly int m_instantWinPowerReq;

    public IReadOnlyList<SKUAmount> BonusRewards => m_bonusRewards;
    public int InstantWinPowerReq => m_instantWinPowerReq;

    public SerializedProgressionState GetBossProgression() => m_bossOverride ?? this;
}

public sealed class TowerProgressionStateList : PolymorphicListBase<TowerProgressionState>;

/// <summary>Makes enemies as strong as the floor on which they appear.</summary>
public sealed class TowerEnemyDifficultyListProgressionProvider : ProgressionDataProvider
{
    [TemplateIDField(typeof(TowerEnemyDifficultyList), Required = true)] public int m_towerEnemyDifficultyListTID;

    public override SerializedProgressionState? GetProgression(EventParticipant? participant)
    {
        if (participant?.GetDataByType<EnemyDifficultyListIndexData>() is not { } floor
            || participant.LoadAsset<TowerEnemyDifficultyList>(m_towerEnemyDifficultyListTID) is not { } list)
            return null;
        return floor.IsBoss ? list.GetBossProgression(floor.Index) : list.GetProgression(floor.Index);
    }
}
