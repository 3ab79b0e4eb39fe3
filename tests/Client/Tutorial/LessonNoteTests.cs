using Desktop;

namespace MORV.Tests;

public sealed class LessonNoteTests
{
    [Fact]
    public void A_note_makes_room_for_the_heading_below_it_in_a_narrow_window()
    {
        using var game = new GameRig(data => new(new ScreenshotDesktop(1024, 768), Repository.Content, data));
        AssetFactory.Instance.SetLocalePreference("de-DE");
        new NoteThreadShot().Show(game);

        var note = Scene.All<DialogPopup>().Single(popup => popup.IsLive);
        var heading = Scene.All<Label>().Single(label => label.IsLive && label.Text == "Große Talente");
        var top = heading.Layout.Characters.Max(letter => letter.Area.Y + letter.Area.Height);
        var covered = note.Owner.ToLocal(heading.Owner.ToWorld(new(0, top, 0))).Y - note.Owner.Box!.Area.Y;
        Assert.True(covered <= 0, $"{covered} units of the heading are covered");
    }

    [Theory]
    [InlineData(typeof(LessonFirstLightShot))]
    [InlineData(typeof(LessonWhatIsAGateShot))]
    [InlineData(typeof(LessonDieComparedShot))]
    [InlineData(typeof(NoteDrawerShot))]
    public void A_note_does_not_cover_the_arrow_that_points_to_the_control(Type lesson)
    {
        using var game = new GameRig(data => new(new ScreenshotDesktop(1024, 768), Repository.Content, data));
        ((IShot)Activator.CreateInstance(lesson)!).Show(game);

        var popups = Scene.All<Popup>().FindAll(popup => popup.IsLive);
        var note = popups.Single(popup => popup is DialogPopup).Owner;
        var arrow = note.ToLocal(popups.Single(popup => popup is not DialogPopup).Owner.Position);
        var area = note.Box!.Area;
        Assert.False(arrow.X > area.X && arrow.X < area.X + area.Width && arrow.Y > area.Y && arrow.Y < area.Y + area.Height);
    }

    [Fact]
    public void The_note_about_dice_does_not_cover_the_stars_in_a_narrow_window()
    {
        using var game = new GameRig(data => new(new ScreenshotDesktop(1024, 768), Repository.Content, data));
        new LessonPutTheDieInShot().Show(game);

        var note = Scene.All<DialogPopup>().Single(popup => popup.IsLive).Owner;
        var stars = UiDriver.Find<StarsProgressionVisual>("CharacterLibraryUI/m_sheetView/m_rankVisual").Owner;
        Assert.True(note.ToLocal(stars.ToWorld(new(0, stars.Box!.Area.Y + stars.Box.Area.Height, 0))).Y <= note.Box!.Area.Y);
    }

    [Fact]
    public void A_note_does_not_cover_a_line_that_crosses_most_of_the_page()
    {
        using var game = new GameRig();
        new NoteOnTheStairShot().Show(game);

        var note = Scene.All<DialogPopup>().Single(popup => popup.IsLive).Owner;
        var line = UiDriver.Find<Label>("CharacterSelectionUI/m_oddsText");
        var start = line.Layout.Characters.Min(letter => letter.Area.X);
        Assert.True(note.ToLocal(line.Owner.ToWorld(new(start, 0, 0))).X > note.Box!.Area.X + note.Box.Area.Width);
    }

    [Fact]
    public void A_note_that_reappears_keeps_its_place_even_if_a_reward_rises_there()
    {
        using var game = new GameRig();
        new LessonTheHubShot().Show(game);
        var note = Scene.All<DialogPopup>().Single(popup => popup.IsLive);
        var place = note.Owner.Box!.AnchoredPosition;
        MessageBox.OK("UI_CANCEL");
        game.App.Run(1);
        Assert.False(note.IsLive);

        UIManager.CloseUI(UIManager.Instance.GetUI<MessageBox>());
        FloatTextUI.OpenUI(TestContent.Id("float-texts/gain"), note.Owner, MadlibBlock.With("AMT", 10));
        game.App.Run(1);
        Assert.True(note.IsLive);
        Assert.Equal(place, note.Owner.Box.AnchoredPosition);
    }

    [Fact]
    public void The_note_of_the_first_fight_is_not_visible_over_its_summary()
    {
        using var game = new GameRig();
        new LessonTapASkillShot().Show(game);
        Assert.Contains(Scene.All<DialogPopup>(), static note => note.IsLive);
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.OnPlayerQuitCombat();
        game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>());
        game.App.Run(1);
        Assert.DoesNotContain(Scene.All<DialogPopup>(), static note => note.IsLive);
    }

    [Fact]
    public void The_note_about_gates_blocks_nothing_and_ends_with_the_roll()
    {
        using var game = new GameRig();
        new LessonWhatIsAGateShot().Show(game);
        Assert.Contains(Scene.All<DialogPopup>(), static note => note.IsLive);

        game.Click("BoardHUDUI/m_menuButton");
        Assert.True(UIManager.Instance.IsOpen<CharacterLibraryUI>());
        Assert.DoesNotContain(Scene.All<DialogPopup>(), static note => note.IsLive);
        game.Press(Key.Back);
        Assert.True(UIManager.Instance.IsOpen<CharacterLibraryUI>()); // the key does nothing during a lesson
        game.Click("CharacterLibraryUI/m_back");
        game.App.Run(1);
        Assert.Contains(Scene.All<DialogPopup>(), static note => note.IsLive);

        game.Click("BoardHUDUI/m_rollButton");
        game.RunUntil(() => game.Session.BoardGame!.PlayerToken.CurrentTile!.TileIndex == 7);
        Assert.DoesNotContain(Scene.All<DialogPopup>(), static note => note.IsLive);
    }

    [Fact]
    public void A_note_about_empty_places_disappears_when_they_are_filled()
    {
        using var game = new GameRig();
        new NoteWearSomethingShot().Show(game);
        Assert.NotNull(UiDriver.Look().Control("DialogPopup/m_acceptButton"));
        game.Click("m_autoEquipButton");
        Assert.Null(UiDriver.Look().Control("DialogPopup/m_acceptButton"));
    }

    [Fact]
    public void The_note_about_the_ziggurat_does_not_keep_the_player_in_the_guild()
    {
        using var game = new GameRig();
        new LessonStoolStairShot().Show(game);
        Assert.NotNull(UiDriver.Look().Control("DialogPopup/m_acceptButton"));
        game.Click("GuildUI/m_back");
        game.RunUntil(UIManager.Instance.IsOpen<HomeUI>);
        Assert.Null(UiDriver.Look().Control("DialogPopup/m_acceptButton"));
    }

    /// <summary>The lesson starts a moment after its page has opened, and first waits for the service.</summary>
    [Theory]
    [InlineData(0, "gearTab")]
    [InlineData(1, "gearTab")]
    [InlineData(0, "skillsPage/slot-0-0")]
    [InlineData(1, "skillsPage/slot-0-0")]
    public void A_note_about_a_page_is_not_visible_over_another_page(float seconds, string leadsToAnother)
    {
        using var game = new GameRig();
        new SkillsShot().Show(game);
        game.Teach("passives");
        game.App.Run(seconds);
        game.Click(leadsToAnother);
        game.App.Run(1);
        Assert.Null(UiDriver.Look().Control("DialogPopup/m_acceptButton"));
    }

    [Fact]
    public void The_note_about_stars_waits_until_a_new_hero_has_been_greeted()
    {
        using var game = new GameRig();
        game.Arrange(call => call.Changes.Give("ZL-MORV2-SHARD-TAM", 500));
        new StandUpShot().Show(game);
        game.RunUntil(UIManager.Instance.IsOpen<SummoningRevealUI>);
        game.Teach("a-better-star");
        game.App.Run(3);
        Assert.Null(UiDriver.Look().Control("DialogPopup/m_acceptButton"));

        game.Press(Key.Back);
        game.Click("skillsTab");
        game.RunUntil(() => UiDriver.Look().Control("DialogPopup/m_acceptButton") is not null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_tutorial_about_dice_starts_only_with_a_die_in_the_inventory(bool hasDie)
    {
        using var game = new GameRig();
        game.Arrange(call =>
        {
            call.Changes.Give("ZL-MORV2-HERO-YSK");
            call.Changes.Give(hasDie ? "ZL-MORV2-DIE-EMBER-UNCOMMON" : "ZL-MORV2-DIE-EMBER-COMMON");
        });
        new BoardPlayer(game).Continue();
        game.Teach("put-the-die-in");
        game.App.Run(2);

        Assert.Equal(hasDie, TutorialServiceManager.Instance.ActiveTutorial is not null);
    }
}
