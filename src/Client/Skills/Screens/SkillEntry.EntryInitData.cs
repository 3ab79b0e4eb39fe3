namespace MORV.Client;

public sealed partial class SkillEntry
{
    /// <summary>A hero's skill, in the form that screens pass to each other. Any part may be missing.</summary>
    /// <param name="onClicked">Receives the dice slot that was clicked.</param>
    public sealed class EntryInitData(
        CombatantInstance? combatant, SkillReqInfo? skillInfo, SkillInstance? skill, SkillSaveData? saveData,
        Action<EntryInitData, InventoryItemEntry.EntryInitData>? onClicked)
    {
        private Action<EntryInitData, InventoryItemEntry.EntryInitData>? m_onClicked = onClicked;

        public CombatantInstance? Combatant { get; private set; } = combatant;
        public SkillInstance? Skill { get; private set; } = skill;
        public SkillSaveData? SaveData { get; private set; } = saveData;
        public SkillReqInfo? SkillInfo { get; } = skillInfo;

        [PublicAPI]
        public void Clear()
        {
            Combatant = null;
            Skill = null;
            SaveData = null;
            m_onClicked = null;
        }

        public void ItemClicked(InventoryItemEntry.EntryInitData die) => m_onClicked?.Invoke(this, die);
    }
}
