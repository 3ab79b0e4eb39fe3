namespace MORV.Tests;

public sealed class NamedObjectTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_name_leads_to_the_first_object_that_can_be_seen()
    {
        var first = Name("row");
        var second = Name("row");
        Assert.Equal(first.Owner, Find("row"));

        first.Owner.IsActive = false;
        Assert.Equal(second.Owner, Find("row"));
        first.Owner.IsActive = true;
        Assert.Equal(second.Owner, Find("row")); // the other one is now last in the queue

        second.Owner.Destroy();
        Assert.Equal(first.Owner, Find("row"));
    }

    [Fact]
    public void A_list_row_is_found_by_the_hero_whom_it_currently_shows()
    {
        var row = Name("6");
        row.NamePostfix = "7";
        Assert.Equal((null, row.Owner), (Find("6"), Find("7")));

        row.Owner.IsActive = false;
        row.NamePostfix = "8";
        Assert.Null(Find("8"));
        row.Owner.IsActive = true;
        Assert.Equal((null, row.Owner), (Find("7"), Find("8")));
    }

    [Fact]
    public void An_action_without_a_target_does_not_find_an_object_without_a_name()
    {
        Name("");
        Assert.Null(Find(""));
    }

    private static SceneObject? Find(string name) => NamedObject.GetNamedObject(name);

    private static NamedObject Name(string name)
    {
        var named = new SceneObject("Named").Add<NamedObject>();
        named.NamePostfix = name;
        return named;
    }
}
