namespace MORV.Client;

public partial class CharacterSelectionUI
{
    /// <summary>A selection screen that was closed without a fight, and that can be reopened as it was.</summary>
    public sealed class UIState(CombatPhaseInitInfo combatInitInfo)
    {
        public CombatPhaseInitInfo CombatInitInfo => combatInitInfo;

        /// <summary>The picture of the encounter. 0 if it has none.</summary>
        public int IconTID => combatInitInfo.EncounterCard?.Appearance?.SpriteTID ?? tid.NULL;

        /// <summary>Reopens the screen with the heroes' current records.</summary>
        public void OpenUI()
        {
            (combatInitInfo.PlayerTeam as LocalPlayerTeam)?.ResyncWithSaveData(Session);
            combatInitInfo.TryOpenCharacterSelectUI();
        }
    }
}
