namespace MORV.Tests;

/// <summary>The console as a developer uses it.</summary>
public sealed class ConsoleTests : IDisposable
{
    private const string VIEW = "CSRCommandsView";

    private readonly GameRig m_game = new();

    private static CSRCommandsView View => Hand.The<CSRCommandsView>(VIEW);

    private static TextField Line => Hand.The<TextField>($"{VIEW}/m_inputField");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Only_a_developer_has_a_console()
    {
        Assert.False(CSRManager.CSREnabled);
        Assert.Equal(CSRCommandProcessor.CommandResult.ReturnType.ERROR, CSRCommandProcessor.ProcessCommand("help").m_returnType);
        Assert.Null(Scene.Find("CSRManager"));

        Open();
        Hand.Press(Key.Back); // leaves the line
        Hand.Press(Key.Back);
        Assert.False(CSRManager.Instance.CSRMenuIsOn);
    }

    [Fact]
    public void Escape_closes_an_open_list_before_the_console()
    {
        Open();
        Line.Text = "PrintItem ";
        m_game.App.Run(0.1f);
        Hand.Click($"{VIEW}/m_parameterDropdown");
        Hand.Press(Key.Back);
        Assert.True(CSRManager.Instance.CSRMenuIsOn);
        Assert.Null(Scene.Find("Options"));
    }

    [Theory]
    [InlineData("<Config><Enabled>1</Enabled><DisabledCommand>home</DisabledCommand><DisabledCommand>Lobby</DisabledCommand></Config>", true)]
    [InlineData("<Config><Enabled>false</Enabled></Config>", false)]
    [InlineData("no file of ours", false)]
    public void A_developers_own_choice_of_commands_is_kept(string file, bool hasConsole)
    {
        File.WriteAllText(Path.Combine(Device.DataFolder, "CSRConfig.xml"), file);
        DeveloperConsole.Install();
        DeveloperConsole.Install(); // the list of templates was written into it
        Assert.Equal(hasConsole, CSRManager.CSREnabled);
        if (!hasConsole)
            return;
        CSRManager.VerifyCreate();
        Assert.DoesNotContain("home", CSRCommandProcessor.CommandMap);
        Assert.Contains("lobby", CSRCommandProcessor.CommandMap); // only a name in lower case counts
    }

    [Fact]
    public void A_line_is_put_together_by_clicks_and_then_run()
    {
        Open();
        Line.Text = "muts";
        m_game.App.Run(0.1f);
        Hand.Click($"{VIEW}/MuteMusic");
        Assert.Equal("MuteMusic ", Line.Text);
        Assert.Null(Scene.Find("m_argInfoField")); // the form has its place
        Hand.Click($"{VIEW}/m_parameterEnterButton");
        Assert.Equal("MuteMusic true ", Line.Text);
        m_game.App.Run(0.1f);
        Hand.Press(Key.Enter);

        Assert.True(SaveDataManager.Instance.GetSound().MuteMusic);
        Assert.Contains("[Success]", string.Join('|', Hand.The<SceneObject>($"{VIEW}/m_logPage").All<Label>().Select(label => label.Text)));
        m_game.App.Run(0.1f);
        Hand.Click($"{VIEW}/earlier");
        Assert.Equal("MuteMusic true ", Line.Text);
    }

    [Fact]
    public void The_commands_begin_at_the_top_whatever_the_log_holds_and_stay_where_they_were_left()
    {
        Open();
        View.SubmitInput("help");
        m_game.App.Run(0.1f);
        Hand.Click($"{VIEW}/close");
        Hand.Click("CSRManager/button");
        m_game.App.Run(0.1f);
        var list = Hand.The<ScrollView>($"{VIEW}/m_scrollView");
        Assert.Equal(1, list.Position.Y, 0.01f);

        list.Position = new(0, 0.5f);
        foreach (var tab in (string[])["m_logTab", "m_commandsTab"])
        {
            Hand.Click($"{VIEW}/{tab}");
            m_game.App.Run(0.1f);
        }
        Assert.Equal(0.5f, list.Position.Y, 0.01f);
        Line.Text = "Set";
        m_game.App.Run(0.1f);
        Assert.Equal(1, list.Position.Y, 0.01f);
    }

    [Fact]
    public void A_word_is_explained_beside_the_line_and_the_guide_is_there()
    {
        Open();
        foreach (var typed in (string[])["SetCombatantXP ", "SetCombatantXP maud "])
        {
            Line.Text = typed;
            m_game.App.Run(0.1f);
        }
        Assert.StartsWith("maud-lanternhand\n", Hand.The<Label>($"{VIEW}/m_argumentValues").Text);

        // Without a word it clears all shops, not the first of the list.
        Line.Text = "ShopClearAllSlots ";
        m_game.App.Run(0.1f);
        Assert.DoesNotContain(":", Hand.The<Label>($"{VIEW}/m_argumentValues").Text);
        Hand.Click($"{VIEW}/m_docsButton");
    }

    [Fact]
    public void Who_holds_Shift_stays_among_the_commands()
    {
        Open();
        Hand.Click($"{VIEW}/m_inputField");
        Input.Feed(new(Key.Shift, true, Input.MousePosition));
        Line.Text = " MuteMusic true"; // a blank was copied along
        Hand.Press(Key.Enter);
        Assert.True(Hand.The<SceneObject>($"{VIEW}/m_commandsPage").IsActive);
    }

    [Fact]
    public void In_a_high_window_a_category_can_be_searched_and_is_left_with_its_commands()
    {
        const string HIGH = "CSRCommandsViewPortrait";
        m_game.App.Resize(new(800, 1200));
        Open();
        var (tabs, line) = (Hand.The<DropDown>($"{HIGH}/m_tabsDropdown"), Hand.The<TextField>($"{HIGH}/m_inputField"));
        tabs.Chosen = 2;
        m_game.App.Run(0.1f);
        Hand.Click($"{HIGH}/Accounting");
        line.Text = "Help";
        Assert.Equal(("Help", "Accounting"), (line.Text, tabs.Options[tabs.Chosen]));

        Hand.Click($"{HIGH}/submit");
        Assert.Equal(["Log", "Commands", "Categories"], tabs.Options);
        Assert.Equal(0, tabs.Chosen);

        line.Text = "MuteMusic"; // of another category
        Assert.NotEmpty(Hand.The<Label>($"{HIGH}/m_commandInfoField").Text);
    }

    [Fact]
    public void A_box_is_answered_in_front_of_the_console_which_then_comes_back()
    {
        Open();
        View.SubmitInput("OpenMessageBox");
        m_game.App.Run(0.5f);
        Assert.Equal("", Hand.The<Label>("MessageBox/m_messageText").Text);
        Hand.Press(Key.Back);
        m_game.App.Run(0.5f);
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
        Assert.True(View.IsLive);
    }

    [Fact]
    public void What_a_command_reports_is_read_without_its_mark()
    {
        Open();
        View.SubmitInput("help mutem");
        m_game.App.Run(0.1f);
        Assert.Equal(
            "Search results for mutem:\n[MuteMusic] Used to enable/disable music for testing sound",
            Hand.The<SceneObject>($"{VIEW}/m_logPage").Children[^1].GetBelow<Label>()!.Text);
    }

    [Fact]
    public void Secrets_are_shown_and_kept_nowhere()
    {
        Open();
        CSRCommandProcessor.RegisterCommands(new Safe());
        View.SubmitInput("open sesame");
        m_game.App.Run(0.1f);
        Assert.Equal("sesame", Hand.The<SceneObject>($"{VIEW}/m_logPage").Children[^1].GetBelow<Label>()!.Text);
        Assert.DoesNotContain("sesame", Preferences.GetText("CSR_hist"));
    }

    [Fact]
    public void The_console_stays_when_all_else_is_hidden()
    {
        Open();
        View.SubmitInput("HideUI");
        m_game.App.Run(0.1f);
        Assert.Throws<HandException>(() => Hand.Click("HomeUI/play"));
        View.SubmitInput("ShowUI");
        Hand.Click($"{VIEW}/close");
        Hand.Click("HomeUI/play");
    }

    [Fact]
    public void Templates_are_offered_also_for_the_classes_above_their_own()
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
        Hand.Click("CSRManager/button");
        m_game.App.Run(0.1f);
    }

    private sealed class Safe
    {
        [CSRCommand(m_isPrivate = true)]
        private void Open(string word) => CSR.ShowWithoutLogging(word);
    }
}
