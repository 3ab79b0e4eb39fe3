using Platform.Login;
using Platform.Persistence;

namespace MORV.Tests;

public sealed class DeviceDataTests
{
    private static SaveDataManager Saves => SaveDataManager.Instance;

    [Fact]
    public void An_unlock_code_that_arrives_while_the_device_objects_are_reloaded_waits_for_them()
    {
        using var game = new GameRig();
        MORVPersistManager.Instance!.ReloadPlayerData();

        Assert.False(Saves.AddUnlockCode("attic"));
        game.RunUntil(() => Saves.IsReady);
        game.Restart();

        Assert.True(Saves.HasUnlockCode("attic"));
    }

    [Fact]
    public void Unlock_codes_wait_for_the_first_load_but_options_do_not()
    {
        using var game = new GameRig(logIn: false);
        Assert.False(Saves.AddUnlockCode("winter") | Saves.AddUnlockCode("summer") | Saves.RemoveUnlockCode("summer"));
        Saves.SetAutoPlay(true);

        game.Launch();
        game.Restart();

        Assert.Equal(["winter"], Saves.UnlockCodes);
        Assert.Equal((false, true, false), (Saves.AddUnlockCode("winter"), Saves.RemoveUnlockCode("winter"), Saves.AutoPlay));
    }

    [Fact]
    public void Seen_chat_messages_are_stored_only_when_they_change()
    {
        using var game = new GameRig();
        var file = PersistSerializer.GetFullPath($"{LoginIDs.PID}-0-Chat");
        Saves.SetSeenChatMessages("guild", [1, 2, 3]);
        File.Delete(file);

        Saves.SetSeenChatMessages("guild", [3, 2, 1]);
        Saves.SetSeenChatMessages("guild", []);
        Assert.False(File.Exists(file));

        Saves.SetSeenChatMessages("guild", [4, 3, 1]);
        game.Restart();
        Assert.Equal([1, 3, 4], Saves.GetSeenChatMessages("guild"));
    }

    [Fact]
    public void Data_stored_on_the_device_survives_a_restart_until_it_is_deleted()
    {
        using var game = new GameRig();
        Saves.ApplySound(new() { MuteSound = true });
        Saves.ApplySetting(new() { IsLanguageFiltered = false });
        Saves.ApplyRateTheGameState(new() { NeverShow = true });
        Saves.ReadMessages = ["", "read", "deleted"];
        Saves.MessageDeleted("deleted");

        game.Restart();
        Assert.Equal((true, false, true), (Saves.MuteVOs, Saves.IsLanguageFiltered, Saves.GetRateTheGameState().NeverShow));
        Assert.Equal(["read"], Saves.ReadMessages);

        Saves.CSRDeleteAll();
        game.Restart();
        Assert.Equal((false, true, false), (Saves.MuteVOs, Saves.IsLanguageFiltered, Saves.GetRateTheGameState().NeverShow));
    }
}
