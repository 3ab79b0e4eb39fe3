namespace MORV.Tests;

internal sealed class DungeonLines : ConsoleLines
{
    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    /// <summary>The cellars are open, and their first level has been won.</summary>
    public override void Arrange(GameRig game) => _ = new Traveller(game, boardsDone: 3, session =>
    {
        session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(12)!.UpdateAutoWinnableDifficulty([0]);
        session.DungeonSaveData.SetHeroArenaAttemptsRemaining(0);
        Traveller.MakePatron(session);
    });

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("OpenAllDungeons true", () => Session.DungeonSaveData.CSRAreAllDungeonsEnabled),
        new("SetDungeonHighestDifficultyLevel coal 2"),
        new("ListDungeons", Says: "Highest Unlocked Difficuly: 2/"),
        new("SetActiveRuneSet echo", () => Session.CurrentDungeonRuneSetTID == TestContent.Id("dungeons/runes/echo")),
        new("ClearCSRRuneSet", () => Session.Switches.CSRRuneSetTID == tid.NULL),
        new("ResetDungeonDailyAttempts judge-barrow", () => Session.DungeonSaveData.HeroArenaAttemptsRemaining > 0), // not open today
        new("ResetDungeonDailyAttempts"),
        new("PurchaseDungeonBonusAttempt coal", Says: "Dungeon does not support purchasing schedule exemptions. : DungeonTID="),
        new("EnterDungeonDifficultyLevel grey-ironer 0", Says: "error returned on starting dungeon: DungeonLocked"),
        new("AutoWinDungeonDifficultyLevel coal 0",
            () => UIManager.Instance.IsOpen<CombatSummaryUI>() && Labels.TextOf("CombatSummaryUI/m_verdict") == "Not a crease."),
        new("ResetTowerMode", () => !Tower.TowerOpen),
        new("FlipTowerModeActiveState", () => Tower.TowerOpen),
        new("FlipTowerModeActiveState", () => !Tower.TowerOpen),
        new("TestDungeon grey-ironer 0", () => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.InitInfo.Owner: DebugEncounterOwner }),
        new("EnterDungeonDifficultyLevel coal 0", () => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.InitInfo.Owner: DungeonEncounterOwner }),
    ];
}
