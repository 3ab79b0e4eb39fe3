namespace MORV.Tests;

/// <summary>The console as a developer uses it.</summary>
public sealed class ConsoleTests : IDisposable
{
    private const string VIEW = "CSRCommandsView";

    private readonly GameRig m_game = new();

    private static CSRCommandsView View => UiDriver.Find<CSRCommandsView>(VIEW);

    private static TextField Line => UiDriver.Find<TextField>($"{VIEW}/m_inputField");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Only_a_developer_has_a_console()
    {
        Assert.False(CSRManager.CSREnabled);
        Assert.Equal(CSRCommandProcessor.CommandResult.ReturnType.ERROR, CSRCommandProcessor.ProcessCommand("help").m_returnType);
        Assert.Null(Scene.Find("CSRManager"));

        Open();
        UiDriver.Press(Key.Back); // leaves the line
        UiDriver.Press(Key.Back);
        Assert.False(CSRManager.Instance.CSRMenuIsOn);
    }

    [Fact]
    public void Escape_closes_the_console_even_while_a_lesson_blocks_the_key()
    {
        DeveloperConsole.Install();
        CSRManager.VerifyCreate();
        new LessonFirstLightShot().Show(m_game);
        UiDriver.Click("CSRManager/button");
        m_game.App.Run(0.1f);
        UiDriver.Press(Key.Back); // leaves the line
        UiDriver.Press(Key.Back);
        Assert.False(CSRManager.Instance.CSRMenuIsOn);
        Assert.NotNull(TutorialServiceManager.Instance.ActiveTutorial);
    }

    [Fact]
    public void Escape_closes_an_open_list_before_the_console()
    {
        Open();
        Line.Text = "PrintItem ";
        m_game.App.Run(0.1f);
        UiDriver.Click($"{VIEW}/m_parameterDropdown");
        UiDriver.Press(Key.Back);
        Assert.True(CSRManager.Instance.CSRMenuIsOn);
        Assert.Null(Scene.Find("Options"));
    }

    [Theory]
    [InlineData("<Config><Enabled>1</Enabled><DisabledCommand>home</DisabledCommand><DisabledCommand>Lobby</DisabledCommand></Config>", true)]
    [InlineData("<Config><Enabled>false</Enabled></Config>", false)]
    [InlineData("no file of ours", false)]
    public void Commands_that_a_developer_has_disabled_in_the_config_stay_disabled(string file, bool hasConsole)
    {
        File.WriteAllText(Path.Combine(Device.DataFolder, "CSRConfig.xml"), file);
        DeveloperConsole.Install();
        DeveloperConsole.Install(); // the first call has added the list of templates to the file
        Assert.Equal(hasConsole, CSRManager.CSREnabled);
        if (!hasConsole)
            return;
        CSRManager.VerifyCreate();
        Assert.DoesNotContain("home", CSRCommandProcessor.CommandMap);
        Assert.Contains("lobby", CSRCommandProcessor.CommandMap); // only names in lower case are found
    }

    [Fact]
    public void A_line_can_be_put_together_by_clicks_and_run()
    {
        Open();
        Line.Text = "muts";
        m_game.App.Run(0.1f);
        UiDriver.Click($"{VIEW}/MuteMusic");
        Assert.Equal("MuteMusic ", Line.Text);
        Assert.Null(Scene.Find("m_argInfoField")); // the form is shown in its place
        UiDriver.Click($"{VIEW}/m_parameterEnterButton");
        Assert.Equal("MuteMusic true ", Line.Text);
        m_game.App.Run(0.1f);
        UiDriver.Press(Key.Enter);

        Assert.True(SaveDataManager.Instance.GetSound().MuteMusic);
        Assert.Contains("[Success]", string.Join('|', UiDriver.Find<SceneObject>($"{VIEW}/m_logPage").All<Label>().Select(label => label.Text)));
        m_game.App.Run(0.1f);
        UiDriver.Click($"{VIEW}/earlier");
        Assert.Equal("MuteMusic true ", Line.Text);
    }

    [Fact]
    public void The_command_list_starts_at_the_top_whatever_the_log_contains_and_keeps_its_place()
    {
        Open();
        View.SubmitInput("help");
        m_game.App.Run(0.1f);
        UiDriver.Click($"{VIEW}/close");
        UiDriver.Click("CSRManager/button");
        m_game.App.Run(0.1f);
        var list = UiDriver.Find<ScrollView>($"{VIEW}/m_scrollView");
        Assert.Equal(1, list.Position.Y, 0.01f);

        list.Position = new(0, 0.5f);
        foreach (var tab in (string[])["m_logTab", "m_commandsTab"])
        {
            UiDriver.Click($"{VIEW}/{tab}");
            m_game.App.Run(0.1f);
        }
        Assert.Equal(0.5f, list.Position.Y, 0.01f);
        Line.Text = "Set";
        m_game.App.Run(0.1f);
        Assert.Equal(1, list.Position.Y, 0.01f);

        foreach (var tab in (string[])["m_logTab", "m_categoriesTab"])
        {
            UiDriver.Click($"{VIEW}/{tab}");
            m_game.App.Run(0.1f);
        }
        Assert.Equal(1, list.Position.Y, 0.01f);
    }

    [Fact]
    public void A_category_can_be_opened_and_left_again()
    {
        Open();
        UiDriver.Click($"{VIEW}/m_categoriesTab");
        UiDriver.Click($"{VIEW}/Accounting");
        Assert.Equal(["RefreshCachedLTVData", "SetAllCurrencies", "SetCurrency"], ShownCommands());
        UiDriver.Click($"{VIEW}/m_commandsTab"); // it is already selected
        Assert.Equal(CSRCommandProcessor.CommandMap.Count, ShownCommands().Count());

        static IEnumerable<string> ShownCommands() =>
            UiDriver.Find<SceneObject>($"{VIEW}/m_commandsPage").Children.Where(row => row.IsActive).Select(row => row.Name);
    }

    [Fact]
    public void The_guide_can_be_opened_for_a_typed_command()
    {
        Open();
        Line.Text = "ShopClearAllSlots ";
        Assert.False(UiDriver.Find<CoreButton>($"{VIEW}/m_docsButton").IsInteractable);
        Line.Text = "SetCombatantXP ";
        UiDriver.Click($"{VIEW}/m_docsButton");
    }

    [Fact]
    public void Submitting_a_line_with_Shift_held_keeps_the_list_of_commands_open()
    {
        Open();
        UiDriver.Click($"{VIEW}/m_inputField");
        Input.Feed(new(Key.Shift, true, Input.MousePosition));
        Line.Text = " MuteMusic true"; // copied with a leading blank
        UiDriver.Press(Key.Enter);
        Assert.True(UiDriver.Find<SceneObject>($"{VIEW}/m_commandsPage").IsActive);
    }

    [Fact]
    public void In_a_tall_window_a_category_can_be_searched_and_closed_together_with_its_commands()
    {
        const string HIGH = "CSRCommandsViewPortrait";
        m_game.App.Resize(new(800, 1200));
        Open();
        var tabs = UiDriver.Find<DropDown>($"{HIGH}/m_tabsDropdown");
        var line = UiDriver.Find<TextField>($"{HIGH}/m_inputField");
        tabs.Chosen = 2;
        m_game.App.Run(0.1f);
        UiDriver.Click($"{HIGH}/Accounting");
        line.Text = "Help";
        Assert.Equal(("Help", "Accounting"), (line.Text, tabs.Options[tabs.Chosen]));

        UiDriver.Click($"{HIGH}/submit");
        Assert.Equal(["Log", "Commands", "Categories"], tabs.Options);
        Assert.Equal(0, tabs.Chosen);

        line.Text = "MuteMusic"; // a command of another category
        Assert.NotEmpty(UiDriver.Find<Label>($"{HIGH}/m_commandInfoField").Text);
    }

    [Fact]
    public void A_message_box_appears_in_front_of_the_console_which_then_returns()
    {
        Open();
        View.SubmitInput("OpenMessageBox");
        m_game.App.Run(0.5f);
        Assert.Equal("", UiDriver.Find<Label>("MessageBox/m_messageText").Text);
        UiDriver.Press(Key.Back);
        m_game.App.Run(0.5f);
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
        Assert.True(View.IsLive);
    }

    [Fact]
    public void The_output_of_a_command_is_shown_without_its_log_prefix()
    {
        Open();
        View.SubmitInput("help mutem");
        m_game.App.Run(0.1f);
        Assert.Equal(
            "Search results for mutem:\n[MuteMusic] Used to enable/disable music for testing sound",
            UiDriver.Find<SceneObject>($"{VIEW}/m_logPage").Children[^1].GetBelow<Label>()!.Text);
    }

    [Fact]
    public void Secrets_are_shown_but_stored_nowhere()
    {
        Open();
        CSRCommandProcessor.RegisterCommands(new Safe());
        View.SubmitInput("open sesame");
        m_game.App.Run(0.1f);
        Assert.Equal("sesame", UiDriver.Find<SceneObject>($"{VIEW}/m_logPage").Children[^1].GetBelow<Label>()!.Text);
        Assert.DoesNotContain("sesame", Preferences.GetText("CSR_hist"));
    }

    [Fact]
    public void The_console_stays_visible_when_all_other_screens_are_hidden()
    {
        Open();
        View.SubmitInput("HideUI");
        m_game.App.Run(0.1f);
        Assert.Throws<UiDriverException>(() => UiDriver.Click("HomeUI/play"));
        View.SubmitInput("ShowUI");
        UiDriver.Click($"{VIEW}/close");
        UiDriver.Click("HomeUI/play");
    }

    [Fact]
    public void Templates_are_also_offered_for_their_base_classes()
    {
        Open();
        Assert.Contains(CSRParameterHelpers.FindAllTemplates(typeof(CombatantTemplate)), hero => hero.name == "maud-lanternhand");
        View.SubmitInput("OpenGreenScreenUI maud 00FF00");
        m_game.App.Run(0.5f);
        Assert.True(UIManager.Instance.IsOpen<CombatantGreenScreenUI>());
    }

    private void Open()
    {
        DeveloperConsole.Install();
        CSRManager.VerifyCreate();
        m_game.Enter(new HomePhase());
        UiDriver.Click("CSRManager/button");
        m_game.App.Run(0.1f);
    }

    private sealed class Safe
    {
        [CSRCommand(m_isPrivate = true)]
        private void Open(string word) => CSR.ShowWithoutLogging(word);
    }
}
