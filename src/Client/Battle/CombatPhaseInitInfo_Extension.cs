namespace MORV.Client;

/// <summary>What screens do with the set-up of a battle.</summary>
public static class CombatPhaseInitInfo_Extension
{
    public static bool CanFightCombat(this CombatPhaseInitInfo initInfo) => initInfo.HasValidTeam();

    public static void EnterEncounter(this CombatPhaseInitInfo initInfo) => UIManager.CloseUI(UIManager.Instance.GetUI<CharacterSelectionUI>());
}
