using System.Collections;
using System.Globalization;
using static MORV.Client.CSRCommandProcessor.CommandResult.ReturnType;

namespace MORV.Tests;

/// <summary>How a typed line becomes the call of a method.</summary>
public sealed class CommandLineTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);
    private readonly Commands m_commands = new();

    public CommandLineTests() => Assert.True(CSRCommandProcessor.RegisterCommands(m_commands));

    private enum Size { Small, Smaller, Huge }

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("//Say Hello", "say|Hello")]
    [InlineData("say \"two words\"next", "say|two words|next")]
    [InlineData("say  \"open to the end", "say|open to the end")]
    [InlineData("say \"\" a\"b", "say||a\"b")]
    public void A_line_is_cut_into_words(string line, string words) =>
        Assert.Equal(words.Split('|'), CSRCommandProcessor.SeparateInputs(line));

    [Theory]
    [InlineData("SAY \"a b\"", SUCCESS, "a b")]
    [InlineData("say <DEFAULT>", SUCCESS, "nothing")]
    [InlineData("shout", SUCCESS, "HEY")] // a different name for the same method would be refused
    [InlineData("count", SUCCESS, "7")]
    [InlineData("count 3", SUCCESS, "3")]
    [InlineData("count 3 4", ERROR, "Parsing arguments[count 3 4] failed to match params. argIndex[1] argCount[2] ; paramIndex[1] paramCount[1] ; Command[Count]")]
    [InlineData("count 3x", ERROR, "Cannot convert arg[3x] to type[System.Int32] - Error[IsPrimitive Exception - ")]
    [InlineData("grow sma", SUCCESS, "Small")] // the shortest match
    [InlineData("grow ALLER", SUCCESS, "Smaller")]
    [InlineData("grow guh", WARNING, "Huge")] // the name that has the most letters in common
    [InlineData("go \"(1, 2,-3)\"", SUCCESS, "<1, 2, -3>")]
    [InlineData("pour 0.5", SUCCESS, "half")]
    [InlineData("pour 0,5", ERROR, "Cannot convert arg[0,5] to type[System.Single] - Error[IsPrimitive Exception - ")]
    [InlineData("go 1,2", ERROR, "Cannot convert arg[1,2] to type[System.Numerics.Vector3] - Error[ConvertToVector3 - Splitting trimmedString[1,2]")]
    [InlineData("turn on", SUCCESS, "False")]
    [InlineData("turn yes", SUCCESS, "True")]
    [InlineData("break", ERROR, "Exception[it broke] invoking method for Command[Break]")]
    [InlineData("late sooner", ERROR, "Cannot convert arg[sooner] to type[System.String] - Error[No values to search.] - Command[Late]")]
    [InlineData("nobody", ERROR, "No command for arg[nobody]")]
    [InlineData("", ERROR, "Null or Empty string")]
    public void A_command_gets_the_arguments_that_were_meant(string line, CSRCommandProcessor.CommandResult.ReturnType type, string outcome)
    {
        var result = CSRCommandProcessor.ProcessCommand(line);
        Assert.Equal(type, result.m_returnType);
        Assert.StartsWith(outcome, type == ERROR ? result.m_result : m_commands.Heard);
    }

    [Fact]
    public void Numbers_are_typed_and_offered_in_the_same_way_in_every_country()
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new("de-DE");
        try
        {
            CSRCommandProcessor.ProcessCommand("pour 0.5");
            Assert.Equal("half", m_commands.Heard);

            var slider = (CSRParameterFloatRange)CSRCommandProcessor.CommandMap["pour"].m_parameters![0];
            Assert.True(slider.TryGetPercentageOfValue("0.25", out var place));
            Assert.Equal((0.25f, "0.25"), (place, slider.ValueAtPercentage(place).Argument));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void A_list_from_a_service_can_be_used_once_it_has_arrived()
    {
        CSRCommandProcessor.ProcessCommand("late soon");
        m_game.App.Run(0.2f);
        Assert.Equal(SUCCESS, CSRCommandProcessor.ProcessCommand("late soon").m_returnType);
        Assert.Equal("sooner", m_commands.Heard);
    }

    [Fact]
    public void Of_two_commands_with_the_same_name_the_first_one_stays()
    {
        Assert.False(CSRCommandProcessor.RegisterCommands(new Commands()));
        CSRCommandProcessor.ProcessCommand("count 5");
        Assert.Equal("5", m_commands.Heard);
    }

    [Fact]
    public void Of_two_entries_with_the_same_name_the_picked_one_is_used()
    {
        CSRCommandProcessor.ProcessCommand("choose twin");
        Assert.Equal("1", m_commands.Heard);
        var list = (CSRParameterOption)CSRCommandProcessor.CommandMap["choose"].m_parameters![0];
        list.Picked = list.IndexedValue(1);
        list.Refresh(null);
        CSRCommandProcessor.ProcessCommand("choose twin");
        Assert.Equal("2", m_commands.Heard);
    }

    [Fact]
    public void Current_values_are_looked_up_for_each_line()
    {
        foreach (var board in (int[])[1, 2])
        {
            Commands.CurrentBoard = board;
            CSRCommandProcessor.ProcessCommand("leave current");
            Assert.Equal($"{board}", m_commands.Heard);
        }
    }

    [Theory]
    [InlineData("a_targetTID", "Target T.I.D.")]
    [InlineData("teamID", "Team I D")]
    [InlineData("amount2", "Amount 2")]
    [InlineData("isMuted", "Is Muted")]
    public void Parameter_names_are_readable(string name, string shown) => Assert.Equal(shown, CSRCommandsView.FormattedVariableName(name));

    [Theory]
    [InlineData(2560, 1440, "(16, 9)")]
    [InlineData(1080, 2340, "(6, 13)")]
    public void The_aspect_ratio_of_a_screen_is_reduced(int width, int height, string shape) => Assert.Equal(shape, $"{CSRCommands.AspectRatio(width, height)}");

    private sealed class Commands
    {
        public static int CurrentBoard { get; set; }

        public string Heard { get; private set; } = "";

        private static IEnumerator Lately()
        {
            yield return null;
            yield return new[] { "later", "sooner" }.Select(word => word);
        }

        private static IEnumerable<CSRParameterValue> Twins() => [new(1, "twin", "twin"), new(2, "twin (2)", "twin")];

        private static IEnumerable<CSRParameterValue> Boards() => [new(CurrentBoard, "Current Board")];

        [CSRCommand]
        private void Leave([CSRParameterTID(null, typeof(Commands), nameof(Boards))] int board) => Heard = $"{board}";

        [CSRCommand]
        private void Choose([CSRParameterOption(typeof(Commands), nameof(Twins))] int child) => Heard = $"{child}";

        [CSRCommand(m_command = "Say")]
        private void Speak([CSRParameterText] string text = "nothing") => Heard = text;

        [CSRCommand]
        private void Shout(CSRCommandAttribute marker, string text = "hey") => Heard = marker.m_command is null ? text.ToUpperInvariant() : "";

        [CSRCommand]
        private void Count(int number = 7) => Heard = $"{number}";

        [CSRCommand]
        private void Grow([CSRParameterEnum(typeof(Size))] Size size) => Heard = $"{size}";

        [CSRCommand]
        private void Go(Vector3 way) => Heard = $"{way}";

        [CSRCommand]
        private void Pour([CSRParameterFloatRange(0, 1)] float cups) => Heard = cups == 0.5f ? "half" : $"{cups}";

        [CSRCommand]
        private void Turn([CSRParameterBool] bool on) => Heard = $"{on}";

        [CSRCommand]
        private void Late([CSRParameterOption(typeof(Commands), nameof(Lately))] string word) => Heard = word;

        [CSRCommand]
        private void Break() => throw new InvalidOperationException("it broke");
    }
}
