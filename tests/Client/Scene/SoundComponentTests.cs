namespace MORV.Tests;

public sealed class SoundComponentTests : Sounding
{
    [Fact]
    public void A_place_plays_its_ambient_sound_while_it_is_active_and_alternates_with_two_other_sounds()
    {
        var place = Build("""
            <AmbientSoundEmitter m_ambientSound="lamp" m_oneOffSounds="hop; land/drip" m_minimumRepeatDelay="2" m_maximumRepeatDelay="3"/>
            """);
        var times = Enumerable.Range(0, 200).Select(_ => place.Get<AmbientSoundEmitter>()!.GetNextSoundTime()).ToList();
        Assert.InRange(times.Min(), 2, 2.2);
        Assert.InRange(times.Max(), 3.8, 4);

        App.Run(13);
        Assert.Equal(["lamp", "hop", "drip", "hop"], Said[..4]);
        Assert.True(Mixer.IsPlaying("lamp"));

        place.IsActive = false;
        App.Run(0.6f);
        Assert.False(Mixer.IsPlaying("lamp"));
    }

    [Fact]
    public void An_object_has_a_sound_when_it_appears_and_when_it_disappears()
    {
        var it = Build("""
            <Object> <with> <PlaySoundsOnEnable m_sounds="panel-open"/> <PlaySoundsOnDisable m_sounds="panel-close"/> </with> </Object>
            """);
        it.IsActive = false;
        App.Run(0.1f);
        Assert.Equal(["panel-open", "panel-close"], Said);
    }

    [Fact]
    public void A_screen_has_one_sound_when_it_opens_and_one_when_it_starts_to_close()
    {
        var screen = Build("""<Object> <with> <UIScreen/> <Animator file="screen"/> <PlaySoundsOnClose m_sounds="panel-close"/> </with> </Object>""");
        screen.SetParent(Screens);
        Rest();

        UIManager.CloseUI(screen);
        App.Frame(0.01f);
        Assert.Equal((true, "panel-close"), (screen.IsActive, string.Join(", ", Said)));

        UIManager.CloseUI(screen);
        Rest();
        Assert.Equal((false, 1), (screen.IsActive, Said.Count));
    }

    [Fact]
    public void Moving_from_one_place_to_another_is_followed_by_silence_unless_the_listener_turns_back()
    {
        var near = Place("audio/Room", 1);
        var far = Place("visuals/Table", 9);
        Build("""<AmbientSoundEmitter m_autoManaged="true"/>"""); // the nearest one, but it has no id
        Rest();
        var manager = AmbientSoundEmitterManager.Instance;
        Assert.Same(near, manager.ActiveEmitter);

        Listen(at: 9, seconds: 1, heard: null);
        Listen(at: 0, seconds: 0.1f, heard: near);
        Listen(at: 9, seconds: 1.9f, heard: null);
        Listen(at: 9, seconds: 0.3f, heard: far);
        far.Owner.Destroy();
        Listen(at: 9, seconds: 0.1f, heard: near);

        static AmbientSoundEmitter Place(string id, int x) =>
            Build($"""<AmbientSoundEmitter m_autoManaged="true" at="{x} 0 0"> <with> <TemplateID TID="{id}"/> </with> </AmbientSoundEmitter>""")
                .Get<AmbientSoundEmitter>()!;

        void Listen(float at, float seconds, AmbientSoundEmitter? heard)
        {
            Audio.Listener!.Owner.Position = new(at, 0, 0);
            App.Run(seconds);
            Assert.Same(heard, manager.ActiveEmitter);
        }
    }

    [Fact]
    public void The_listener_follows_the_first_of_the_most_important_targets_and_glides_to_the_next()
    {
        var scene = Build("""
            <Object>
              <AudioListenerAnchor name="anchor"/>
              <AudioListenerFollowObject at="1 0 0"/>
              <AudioListenerFollowObject name="first" m_priority="1" at="2 0 0" angles="30 40 0" m_offset="0 1 0"
                                         m_followRotationAxis="0 1 0" m_rotationOffset="0 5 0"/>
              <AudioListenerFollowObject m_priority="1" at="12 1 0" m_followType="Lerp" m_lerpTime="2"/>
            </Object>
            """);
        Rest();
        Assert.Equal(new(2, 1, 0), Audio.Listener!.Owner.Position);
        Assert.Equal(new(0, 45, 0), Vector3.Round(scene.Find("anchor")!.Angles));
        Assert.Equal(45, Audio.Listener.Owner.Angles.X, 0.1f); // its own fixed angle

        scene.Find("first")!.IsActive = false;
        App.Run(1);
        Assert.Equal(7, Audio.Listener.Owner.Position.X, 0.1f);
    }

    [Theory]
    [InlineData(null, false, "hop")]
    [InlineData("4X", false, "hop, tab")]
    [InlineData("4x", true, "")]
    public void An_animation_event_plays_all_sounds_with_its_name_that_fit_the_context(string? context, bool muted, string heard)
    {
        var owner = Build("""<AnimationEventSoundBehavior m_eventSounds="Step: hop; Fall: fall; STEP@4x: tab; Step@1x: page"/>""");
        var sounds = owner.Get<PlaysAnimationEventSounds>()!;
        sounds.ActiveContext = context;
        sounds.MuteSounds = muted;
        Rest();

        owner.Send("TriggerAudioEvent", "step");

        Assert.Equal(heard, string.Join(", ", Said.Order()));
    }

    [Fact]
    public void The_steps_of_a_figure_are_heard_while_it_is_the_token()
    {
        const string FIGURE = """<Object name="m_modelNode"> <with> <BoardTokenAppearanceVisualProxy/> </with> </Object>""";
        var token = Build($"""<BoardTokenAppearanceVisual> {FIGURE} <Object name="m_effectNode"/> </BoardTokenAppearanceVisual>""");
        var fighter = Build(FIGURE);
        Rest();

        fighter.Send("FootStep");
        Rest();
        Assert.Empty(Said);
        token.Find("m_modelNode")!.Send("FootStep");
        Rest();
        Assert.Equal(["hop"], Said);
    }

    [Fact]
    public void A_muted_event_still_stops_sounds_and_raises_triggers_and_the_main_switch_fades_running_sounds()
    {
        var sounds = Build("""<AnimationEventSoundBehavior m_eventSounds="Hum: lamp, rain"/>""").Get<PlaysAnimationEventSounds>()!;
        Rest();
        sounds.TriggerAudioEvent("Hum");
        Rest();
        AnimationEventSound end = new()
        {
            m_eventName = "End",
            m_globalSoundsToPlay = [new("hop")],
            m_soundsToStop = [new(0, new("lamp"))],
            m_audioTriggers = ["purchase"],
        };

        AnimationEventSound.PerformAnimationEventSound("End", [end], muted: true, null, sounds);
        Assert.Equal((false, true), (Mixer.IsPlaying("lamp"), Mixer.IsPlaying("rain")));
        AnimationEventSound.DisablePlayingSounds = true;
        sounds.TriggerAudioEvent("Hum");
        App.Run(1.1f);

        Assert.False(Mixer.IsPlaying("rain"));
        Assert.Equal(["lamp", "rain", "purchase"], Said);
    }

    [Theory]
    [InlineData(150, 210, 1)]
    [InlineData(150, 190, 0)]
    [InlineData(10, -10, 1)]
    public void A_scrolling_list_ticks_at_regular_distances(float from, float to, int ticks)
    {
        var list = Build("""
            <ScrollView size="100 100" vertical="true" movement="Unrestricted">
              <with> <ScrollViewEventSounds m_sound="scroll" m_tickSpacing="0 100"/> </with>
              <Column> <Object preferred="100 1100"/> </Column>
            </ScrollView>
            """).Get<ScrollView>()!;
        list.Owner.SetParent(Screens);
        AudioManager.VerifyCreate();
        Rest();
        MoveTo(from);
        Said.Clear();

        MoveTo(to);

        Assert.Equal(ticks, Said.Count);

        void MoveTo(float y)
        {
            list.Content!.Owner.LocalPosition = new(0, y, 0);
            App.Frame(0.01f);
        }
    }
}
