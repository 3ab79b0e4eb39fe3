using Platform.UnitTestFramework.Tools;
using Xunit.Sdk;

namespace MORV.Tests;

public class MemberAccessTests
{
    private readonly Cupboard m_cupboard = new();

    [Theory]
    [InlineData("m_label", "oak")]
    [InlineData("Drawers", 3)]
    [InlineData("Twice", 6)]
    [InlineData("m_inner.m_label", "tin")]
    [InlineData("m_jars[1]", "salt")]
    [InlineData("m_prices[plum]", 4)]
    [InlineData("m_prices['plum']", 4)]
    // A path in the brackets is followed, and its value is the key.
    [InlineData("m_prices[m_inner.m_fruit]", 4)]
    [InlineData("m_jars[m_order[0]]", "salt")]
    [InlineData("m_shelf.m_jars[0]", "rice")]
    public void A_path_leads_to_private_members(string path, object value) =>
        Assert.Equal(value, UnitTestHelpers.GetVariable<object>(m_cupboard, path));

    [Theory]
    [InlineData("m_label", "pine")]
    [InlineData("Drawers", 5)]
    [InlineData("m_inner.m_label", "zinc")]
    [InlineData("m_jars[1]", "flour")]
    [InlineData("m_prices[plum]", 9)]
    public void A_value_that_was_written_is_read_back(string path, object value)
    {
        UnitTestHelpers.SetVariable(m_cupboard, path, value);
        Assert.Equal(value, UnitTestHelpers.GetProperty<object>(m_cupboard, path));
    }

    [Theory]
    [InlineData("m_jars[7]", "problem finding nested object")]
    [InlineData("m_prices[fig]", "problem finding nested object")]
    [InlineData("m_inner..m_label", "'m_inner..m_label'")]
    [InlineData("m_label.", "problem finding nested object")]
    [InlineData("m_jars[1", "was not able to be parsed correctly")]
    [InlineData("m_jars]1[", "was not able to be parsed correctly")]
    [InlineData("m_jars[1][2]", "Opening bracket must come before closing bracket.")]
    [InlineData("[1]", "Opening bracket cannot be the first character")]
    [InlineData("m_jars[1]x", "Closing bracket must be the last character")]
    [InlineData("sm_fixed", "is a static readonly field")]
    [InlineData("m_nothing", "'Int32', failed")]
    public void An_invalid_path_says_what_is_wrong(string path, string message) =>
        Assert.Contains(message, Assert.Throws<FailException>(() => UnitTestHelpers.GetVariable<int>(m_cupboard, path)).Message);

    [Fact]
    public void Static_members_need_no_object()
    {
        UnitTestHelpers.SetVariable(null, typeof(Cupboard), "sm_made", 12);
        Assert.Equal(12, UnitTestHelpers.GetVariable<int>(null, typeof(Cupboard), "sm_made"));

        var fault = Assert.Throws<FailException>(() => UnitTestHelpers.GetVariable<int>(null, typeof(Cupboard), "Drawers"));
        Assert.StartsWith("Automatic Property was not static", fault.Message);
        Assert.Null(UnitTestHelpers.GetVariable<string?>(m_cupboard, "m_nothing"));
    }

    [Fact]
    public void Methods_are_called_by_name_unless_the_name_is_shared()
    {
        Assert.Equal("open oak", UnitTestHelpers.InvokeMethod(m_cupboard, "Open"));
        Assert.Equal("heard lid", UnitTestHelpers.InvokeMethod(m_cupboard, "m_heard", "lid"));
        Assert.Contains("Method was not found", Assert.Throws<FailException>(() => UnitTestHelpers.InvokeMethod(m_cupboard, "Shut")).Message);
        Assert.Contains("it sticks", Assert.Throws<FailException>(() => UnitTestHelpers.InvokeMethod(m_cupboard, "Push")).Message);
        Assert.Equal([true, true, false, null],
            new[] { "Drawers", "m_label", "Twice", "None" }.Select(name => UnitTestHelpers.IsPropertyAutomatic(m_cupboard, name)));
    }

    [Fact]
    public void A_copy_shares_nothing_with_its_original()
    {
        var copy = (Cupboard)UnitTestHelpers.DeepCopy(m_cupboard)!;
        copy.m_jars.Add("tea");
        copy.m_prices["plum"] = 1;
        copy.m_shelf.m_jars[0] = "";

        Assert.Equal(["rice", "salt"], m_cupboard.m_jars);
        Assert.Equal(4, m_cupboard.m_prices["plum"]);
        Assert.Equal("rice", m_cupboard.m_shelf.m_jars[0]);

        m_cupboard.m_nothing = m_cupboard;
        Assert.Throws<ArgumentException>(() => UnitTestHelpers.DeepCopy(m_cupboard));
    }

    [Fact]
    public void Lists_dictionaries_and_delegates_are_created_only_from_matching_values()
    {
        Assert.Equal(new List<int> { 1, 2 }, UnitTestHelpers.CreateIListInstance(typeof(List<>), typeof(int), new[] { 1, 2 }));
        Assert.Equal(new[] { 1, 2 }, UnitTestHelpers.CreateIListInstance(typeof(int[]), typeof(int), new[] { 1, 2 }));
        Assert.Equal(new[] { 1, 0 }, UnitTestHelpers.CreateIListInstance(typeof(int[]), typeof(int), new object?[] { 1, null }));
        Assert.Null(UnitTestHelpers.CreateIListInstance(typeof(List<>), typeof(int), new object[] { 1, "2" }));

        object?[][] pairs = [["a", 1], ["b", 2]];
        Assert.Equal(2, UnitTestHelpers.CreateIDictionaryInstance(typeof(Dictionary<,>), typeof(string), typeof(int), pairs)!["b"]);
        Assert.Null(UnitTestHelpers.CreateIDictionaryInstance(typeof(Dictionary<,>), typeof(string), typeof(int), new object[][] { [1, 1] }));
        Assert.Null(UnitTestHelpers.CreateIDictionaryInstance(typeof(Dictionary<,>), typeof(string), typeof(int), new[] { "a" }, new int[2]));

        var open = (Func<string>)UnitTestHelpers.CreateDelegateInstance(typeof(Func<string>), m_cupboard, "m_inner.Open")!;
        Assert.Equal("open tin", open());
        Assert.Null(UnitTestHelpers.CreateDelegateInstance(typeof(Func<int>), m_cupboard, "Open"));
        Assert.Null(UnitTestHelpers.CreateTypeInstance(typeof(Cupboard), [null]));
    }

    [Fact]
    public void A_singleton_gets_its_saved_state_back()
    {
        UnitTestHelpers.SaveSingleton<Pantry>();
        UnitTestHelpers.RestoreSingleton<Pantry>();
        Assert.False(Singleton<Pantry>.HasInstance);

        var pantry = Pantry.Instance;
        pantry.m_jars.Add("tea");
        UnitTestHelpers.SaveSingleton<Pantry>();
        pantry.m_jars.Clear();
        UnitTestHelpers.SaveSingleton<Pantry>();
        UnitTestHelpers.RestoreSingleton<Pantry>();
        Assert.Equal(["tea"], pantry.m_jars);

        pantry.m_jars.Clear();
        UnitTestHelpers.RestoreSingleton<Pantry>();
        Assert.Empty(pantry.m_jars);
        Singleton<Pantry>.DestroyInstance(pantry);
    }

    private class Shelf
    {
        public List<string> m_jars = ["rice", "salt"];
        protected string m_label = "oak";

        private string Open() => $"open {m_label}";
    }

    private sealed class Cupboard : Shelf
    {
        public readonly Dictionary<string, int> m_prices = new() { ["plum"] = 4 };
        public readonly Shelf m_shelf = new();
        public object? m_nothing;

        private static readonly int sm_fixed = 1;
        private static int sm_made = sm_fixed;
        private readonly Tin m_inner = new();
        private readonly int[] m_order = [1];
        private readonly Func<string, string> m_heard = what => $"heard {what}";

        public int Drawers { get; } = 3;

        public int Twice => Drawers * 2 + sm_made - sm_made;

        private static void Push() => throw new InvalidOperationException("it sticks");

        private void Shut() => m_order[0] = 0;

        private void Shut(int drawer) => m_order[0] = drawer;
    }

    private sealed class Tin : Shelf
    {
        private readonly string m_fruit = "plum";

        public Tin() => m_label = m_fruit.Length > 0 ? "tin" : "";
    }

    private sealed class Pantry : Singleton<Pantry>
    {
        public List<string> m_jars = [];
    }
}
