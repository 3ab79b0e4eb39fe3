namespace MORV.Shared;

/// <summary>The enemies of one wave.</summary>
public sealed class WaveData : AutoPropertyBase
{
    public const int MAX_POSITIONS = 5;

    /// <summary>The enemies by position. Entries can be null.</summary>
    public List<WaveDataCombatant?> m_combatants = [];

    /// <summary>The enemies' level and rank; null to use those of the game mode.</summary>
    public ProgressionDataProvider? m_progression;

    [TemplateIDField] public int m_recommendedHeroesSetTID;

    // The type of enemy that starts wounded, and the fraction of its health it has then.
    [TemplateIDField(typeof(CombatantTemplate))] public int m_overrideHealthCombatant;
    public float m_overrideHealthPerc = 1;

    public IReadOnlyList<WaveDataCombatant?> Combatants => m_combatants;

    public SerializedProgressionState? GetCombatantProgression(EventParticipant participant) =>
        m_progression?.GetProgression(participant);

    public float StartingHealthForCombatant(int combatantTID) => combatantTID == m_overrideHealthCombatant ? m_overrideHealthPerc : 1;
}

/// <summary>One enemy of a wave.</summary>
public sealed class WaveDataCombatant : AutoPropertyBase
{
    [TemplateIDField(typeof(CombatantTemplate))] public int m_combatantTID;

    /// <summary>Whether this is the wave's boss. Screens highlight it, and its actions count against the limit of boss turns.</summary>
    public bool m_highLightInUI;

    public bool m_persistHealth;

    public bool ShouldPersist() => m_combatantTID != 0 && m_persistHealth;
}

/// <summary>Decides with how much of its health an enemy starts. Modes in which enemies stay wounded have their own implementation.</summary>
public interface IInitialHealthEvaluator
{
    float GetInitialHealth(WaveData wave, int combatantTID, int position, GameSession session);

    void SetInitialHealth(int position, float fraction, GameSession session);
}

/// <summary>Uses the wave's own values, and remembers nothing.</summary>
public class DefaultInitialHealthEvaluator : IInitialHealthEvaluator
{
    public virtual float GetInitialHealth(WaveData wave, int combatantTID, int position, GameSession session) =>
        wave.StartingHealthForCombatant(combatantTID);

    public virtual void SetInitialHealth(int position, float fraction, GameSession session) { }
}
