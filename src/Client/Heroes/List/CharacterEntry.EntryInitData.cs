namespace MORV.Client;

public sealed partial class CharacterEntry
{
    /// <summary>Whom an entry shows, and which of its parts it hides.</summary>
    public sealed class EntryInitData(CombatantSaveData saveData, CombatantInstance combatant)
    {
        public CombatantSaveData SaveData { get; } = saveData;

        /// <summary>For its stats and its power: it never fights.</summary>
        public CombatantInstance Combatant { get; } = combatant;

        public bool ShowLockedState { get; init; }
        public CharacterEntryUIElementsFlags ElementHideFlags { get; init; }
        public bool IsRecommended { get; init; }

        public bool Locked => !SaveData.m_unlocked;
        public int Power => Combatant.PowerRating;
    }
}
