namespace MORV.Service;

/// <summary>Opens dungeons to a developer.</summary>
[Api(DUNGEON_SERVICE, Developer = true)]
internal sealed class DungeonConsoleCalls(Call call)
{
    public InventoryModifyingResponseMessage CSRResetDungeonDailyAttempts(CSRResetDungeonDailyAttemptsRequestMessage asked)
    {
        new DungeonAttempts(call.Changes).Refill(tid.IsNull(asked.DungeonTID) ? null : DungeonVisit.Find(call, asked.DungeonTID).GroupID);
        return new();
    }

    public InventoryModifyingResponseMessage CSROpenAllDungeons(CSROpenAllDungeonsRequestMessage asked)
    {
        call.Changes.Apply(new DungeonModification_CSRDungeons(asked.Enable));
        return new();
    }

    public InventoryModifyingResponseMessage CSRSetDungeonHighestDifficultyLevel(EnterDungeonDifficultyLevelRequestMessage asked)
    {
        var dungeon = DungeonVisit.Find(call, asked.DungeonTID);
        var level = Math.Clamp(asked.DifficultyLevel, 0, dungeon.DifficultyLevelCount - 1);
        call.Changes.Apply(new DungeonModification_HighestUnlockedDifficulty(dungeon.GroupID, level));
        return new();
    }
}
