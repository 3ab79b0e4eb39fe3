namespace MORV.Tests;

internal sealed class DungeonLines : ConsoleLines
{
    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("OpenAllDungeons true", () => Session.DungeonSaveData.CSRAreAllDungeonsEnabled),
        new("SetDungeonHighestDifficultyLevel coal 2"),
        new("ListDungeons", Says: "Highest Unlocked Difficuly: 2/"),
        new("SetActiveRuneSet echo", () => Session.CurrentDungeonRuneSetTID == TestContent.Id("dungeons/runes/echo")),
        new("ClearCSRRuneSet", () => Session.Switches.CSRRuneSetTID == tid.NULL),
        new("ResetDungeonDailyAttempts"),
        new("PurchaseDungeonBonusAttempt coal", Says: "Dungeon does not support purchasing schedule exemptions. : DungeonTID="),
        new("EnterDungeonDifficultyLevel coal 0", Says: "error returned on starting dungeon: DungeonLocked"),
        new("ResetTowerMode", () => !Tower.m_towerOpen),
        new("FlipTowerModeActiveState", () => Tower.m_towerOpen),
        new("FlipTowerModeActiveState", () => !Tower.m_towerOpen),
        new("TestDungeon coal 0", () => GameManager.Instance.CurrentGamePhase is CombatPhase),
    ];
}
