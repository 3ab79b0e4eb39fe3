namespace MORV.Service;

/// <summary>Records how much of their own progress the player has been shown.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class SeenCalls(Call call)
{
    public InventoryModifyingResponseMessage SetPlayerDisplayLevel(SetPlayerDisplayLevelRequestMessage asked) =>
        Note(new UserSaveModification_DisplayedPlayerProgress(), call.Session.UserSaveData.PlayerProgression, asked.Level, asked.XP);

    public InventoryModifyingResponseMessage SetDisplayedVipProgress(SetDisplayedVipProgressRequestMessage asked) =>
        Note(new UserSaveModification_DisplayedVipProgress(), call.Session.UserSaveData.VipProgression, asked.Level, asked.XP);

    /// <summary>Records the progress that was shown, limited to what the player has actually reached.</summary>
    private InventoryModifyingResponseMessage Note(UserSaveModification_Progress mod, IProgressionSaveData reached, int level, int xp)
    {
        var shown = mod.RecordIn(call.Session.UserSaveData);
        mod.PrevLevel = shown.Level;
        mod.PrevXP = shown.XP;
        mod.NewLevel = level < 0 ? shown.Level : Math.Min(level, reached.Level);
        mod.NewXP = xp < 0 ? shown.XP : Math.Min(xp, reached.XP);
        call.Changes.Apply(mod);
        return new();
    }
}
