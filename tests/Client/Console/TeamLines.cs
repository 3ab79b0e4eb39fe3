namespace MORV.Tests;

internal sealed class TeamLines : ConsoleLines
{
    private const string NOBODY = InventoryHelpers.BAD_INVENTORY_GUID_STR;

    // The client keeps the team that it has requested, even if the service refuses it.
    public override IReadOnlyList<string> MayDiverge => ["SetBoardTeam", "SetDungeonTeam"];

    private static CombatantSaveData Maud => Session.GetOwnedHero(TestContent.Id("heroes/maud-lanternhand"))!;

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        // The full path is needed, because an enemy has the same name.
        yield return new("UnlockCombatant heroes/button", () => Session.GetOwnedHero(TestContent.Id("heroes/button")) is not null);
        yield return new("SetBoardTeam None maud", () => Session.BoardTeam.SequenceEqual([NOBODY, Maud.InventoryID, NOBODY, NOBODY, NOBODY]));
        game.AssertInStep();
        yield return new("PrintBoardTeam", Says: $"1 = {Maud.InventoryID}");
        yield return new("SetBoardTeam", () => Session.BoardTeam[1] == Maud.InventoryID); // an empty team is ignored
        yield return new("SetCombatantHealthPerc maud 0.25", () => Maud.m_remainingHealthPerc == 0.25f);
        yield return new("PrintCombatantHealthPerc maud", Says: "[ERRO] CSR: HealthPerc = 0.25");
        yield return new("SetAllCombatantHealthPerc 7", () => Session.Combatants.All(hero => hero.m_remainingHealthPerc == CombatantSaveData.FULL_HEALTH));
        yield return new("UnlockAllTowerFloors false", () => Session.BoardSaveData.FarthestTowerFloorUnlocked == Session.TowerSettings.NumFloors - 1);
        yield return new("FlipCombatantNameDebug", () => PlayerDataManager.Instance.CSRCombatantDebug);
        yield return new("SetCombatantInitiative Player 0 9", Says: "You must be in the combat phase to set combatant initiative");
        yield return new("ResetProgressInventory", () => Session.ItemSaveDatas.All(die => die.EquippedToCombatant != NOBODY) && Session.StorageSaveData.StorageItems.Count == 0);
        yield return new("ResetProgress true true false", () => Session.BoardTeam.Contains(Maud.InventoryID) && Maud.GetWornItemIDs().Any());
    }
}
