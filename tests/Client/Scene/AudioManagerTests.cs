namespace MORV.Tests;

public sealed class AudioManagerTests : Sounding
{
    private static readonly SpecificSoundGroup sm_swing = SpecificSoundGroup.Parse("battle/swing");

    [Fact]
    public void Sounds_requested_before_the_set_up_are_played_in_order_afterwards_unless_they_were_stopped()
    {
        AudioManager.PlaySound("hop");
        AudioManager.PlaySound("gate");
        sm_swing.Play();
        Audio.Stop(null, "gate");
        Assert.Empty(Said);

        App.Run(0.05f);

        Assert.Equal(["hop", "swing"], Said);
    }

    [Fact]
    public void The_callback_is_called_at_the_end_of_a_sound_even_without_a_sound_device()
    {
        Rest();
        var host = new SceneObject("Host");
        var gate = SpecificSoundGroup.Parse("gate");
        ClipFinishedCallback finished = (_, group) => Said.Add($"{group} over");

        new SpecificSoundGroup().Play(finished);
        gate.Play((SceneObject?)null, finished);
        Assert.Equal([" over", "gate over"], Said);
        Said.Clear();

        Audio.Play("no-such-sound", onClipFinished: finished);
        gate.Play(host, finished);
        App.Run(gate.GetLength() - 0.1f);
        Assert.Equal(["gate", "no-such-sound over"], Said);
        App.Run(0.2f);
        Assert.Equal("gate over", Said[^1]);
    }

    [Theory]
    [InlineData(0, false)] // nobody has heard it yet
    [InlineData(0.1f, true)]
    public void A_stopped_sound_fades_unless_it_began_in_this_frame(float secondsBetween, bool fades)
    {
        Rest();
        Audio.Play("rain");
        App.Run(secondsBetween);

        Audio.Stop(null, "rain");

        Assert.Equal(fades, Mixer.IsPlaying("rain"));
        App.Run(1.1f);
        Assert.False(Mixer.IsPlaying("rain"));
    }

    [Fact]
    public void A_new_scene_drops_all_banks_but_the_global_one_and_gets_one_listener()
    {
        App.WaitsForLoads = true;
        var length = sm_swing.GetLength();
        Mixer.Sets["swing"].Pitch = -2;
        Assert.Equal(length / 2, sm_swing.GetLength());
        Audio.Preload("hop", tid.NULL);
        new SceneObject("Stranger") { KeepAcrossScenes = true }.Add<SoundListener>();
        Write("scenes/Empty", """<Use layout="audio/Room"/>""");

        var loading = Scene.Load("Empty");
        Assert.True(App.RunUntil(() => loading.IsDone));

        Assert.Equal(["hop", "lamp", "rain"], Mixer.Sets.Keys.Order());
        Assert.Equal(["room"], Mixer.Buses.Keys);
        Assert.Same(Audio.Listener, Assert.Single(Scene.All<SoundListener>()));
        Assert.Equal(length, sm_swing.GetLength());
    }

    [Fact]
    public void Music_in_progress_is_not_restarted_and_a_queued_piece_brings_its_playlist()
    {
        AudioManager.StartMusic("boss");
        Music.SongEnded += Said.Add;
        App.Run(Music.Current!.Songs[0].Clip.Length - 3, step: 0.2f);
        AudioManager.StartMusic("boss");
        AudioManager.StartMusic("no-such-list");

        Audio.QueueSong("music/hub", loop: false);
        Assert.Equal("hub", Music.Current!.Name);
        App.Run(5);
        Assert.Equal(["boss"], Said); // it has ended, and wasn't started again
        Assert.True(Music.IsPlaying);

        AudioManager.StopMusic();
        AudioManager.StartMusic("hub", startPlaying: false);
        Assert.False(Music.IsPlaying);
    }

    [Fact]
    public void Shuffled_playlists_follow_each_other_without_a_pause_and_none_comes_twice_in_a_row()
    {
        Build("""<PlaylistShuffler m_playlists="board; board-rest"/>""");
        AudioManager.StartMusic("board");
        Rest();
        Music.SongEnded += _ => Said.Add(Music.Current!.Name);

        for (var seconds = 0; seconds < 2600; seconds++)
        {
            App.Run(1, step: 0.25f);
            Assert.True(Music.IsPlaying);
        }

        Assert.Matches("^(board )*(board-rest board ){3}", string.Join(' ', Said));
    }

    [Fact]
    public void An_event_plays_the_sound_from_its_bank_and_a_button_can_be_muted()
    {
        var button = new SceneObject("Button", Screens, withBox: true).Add<CoreButton>();
        Rest();

        Audio.FireEvent(MORVUISettings.Instance.PurchaseCompleteSound);
        Audio.FireEvent("nobody listens");
        UiDriver.Click("Button");
        AudioManager.EnableButtonEventHandler(button.Owner, false);
        UiDriver.Click("Button");

        Assert.Equal(["purchase", "button"], Said);
    }

    [Fact]
    public void A_toggle_without_a_sound_of_its_own_gets_the_default_one()
    {
        var toggle = new SceneObject("Switch", Screens, withBox: true).Add<Toggle>();
        AudioManager.VerifyCreate();
        Rest();

        UiDriver.Click("Switch");
        toggle.Changed += _ => AudioManager.PlaySound("page");
        UiDriver.Click("Switch");

        Assert.Equal(["toggle", "page"], Said);
    }
}
