namespace MORV.Shared;

/// <summary>The enemies of one wave, as a designer lists them.</summary>
public sealed class WaveData
{
    public const int MAX_POSITIONS = 5;

    /// <summary>By position; an entry may be empty.</summary>
    public List<WaveDataCombatant?> m_combatants = [];

    /// <summary>Their level and rank; without it, those that the game mode gives.</summary>
    public ProgressionDataProvider? m_progression;

    [TemplateIDField] public int m_recommendedHeroesSetTID;

    // Enemies of this kind come already hurt.
    [TemplateIDField(typeof(CombatantTemplate))] public int m_overrideHealthCombatant;
    public float m_overrideHealthPerc = 1;

    public IReadOnlyList<WaveDataCombatant?> Combatants => m_combatants;

    public SerializedProgressionState? GetCombatantProgression(EventParticipant participant) =>
        m_progression?.GetProgression(participant);

    public float StartingHealthForCombatant(int combatantTID) => combatantTID == m_overrideHealthCombatant ? m_overrideHealthPerc : 1;
}

/// <summary>One enemy of a wave.</summary>
public sealed class WaveDataCombatant
{
    [TemplateIDField(typeof(CombatantTemplate))] public int m_combatantTID;

    /// <summary>It is the wave's boss: screens show it off, and its actions count against the limit of boss turns.</summary>
    public bool m_highLightInUI;

    public bool m_persistHealth;

    public bool ShouldPersist() => m_combatantTID != 0 && m_persistHealth;
}

/// <summary>With which part of its health an enemy comes. Game modes that carry wounds over have their own.</summary>
public interface IInitialHealthEvaluator
{
    float GetInitialHealth(WaveData wave, int combatantTID, int position, GameSession session);

    void SetInitialHealth(int position, float fraction, GameSession session);
}

/// <summary>As the wave says; nothing is carried over.</summary>
public class DefaultInitialHealthEvaluator : IInitialHealthEvaluator
{
    public virtual float GetInitialHealth(WaveData wave, int combatantTID, int position, GameSession session) =>
        wave.StartingHealthForCombatant(combatantTID);

    public virtual void SetInitialHealth(int position, float fraction, GameSession session) { }
}
