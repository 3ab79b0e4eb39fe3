namespace MORV.Client;

public partial class CharacterSelectionUI
{
    /// <summary>A selection that was closed without a fight, and can be opened again as it was.</summary>
    public sealed class UIState(CombatPhaseInitInfo combatInitInfo)
    {
        public CombatPhaseInitInfo CombatInitInfo => combatInitInfo;

        /// <summary>The picture of the encounter; 0: it has none.</summary>
        public int IconTID => combatInitInfo.EncounterCard?.Appearance?.SpriteTID ?? tid.NULL;

        /// <summary>Whoever leads the other side, cut out; 0: nobody does.</summary>
        public int FoeSpriteTID =>
            Session.GetLeadingEnemy(combatInitInfo.EncounterCard?.TID ?? tid.NULL, Session.BoardGame?.PlayerToken.CurrentTile?.Template)?.PictureTID("figure")
                ?? tid.NULL;

        /// <summary>The heroes come as they are by now.</summary>
        public void OpenUI()
        {
            (combatInitInfo.PlayerTeam as LocalPlayerTeam)?.ResyncWithSaveData(Session);
            combatInitInfo.TryOpenCharacterSelectUI();
        }
    }
}
