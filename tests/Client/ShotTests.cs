namespace MORV.Tests;

/// <summary>The samples of <c>./test shots</c>, without a window: one that breaks is found before somebody wants to look at it.</summary>
public sealed class ShotTests
{
    private static readonly Dictionary<string, IShot> sm_shots = Picked.From<IShot>(typeof(Shots).Assembly).ToDictionary(Shots.NameOf);

    public static TheoryData<string> Names => [.. sm_shots.Keys];

    internal static IShot Named(string name) => sm_shots[name];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_sample_opens_without_an_error(string name)
    {
        using var game = new GameRig();
        sm_shots[name].Show(game);
    }

    [Theory]
    [InlineData("GuildInProgress", "EncounterInProgressUI/m_anchor/inspect", "PlayerInspectorUI")]
    [InlineData("OfferOfHero", "CharacterOfferPopup/m_skillsAnchor/Button", "SkillInspectorUI")]
    [InlineData("OfferOfThings", "OfferPopupUI/m_displayList/Button", "StoreItemDetailsUI")]
    [InlineData("ShardInspectorOfAStranger", "ShardInspectorUI/decree", "SkillInspectorUI")]
    public void What_tells_more_opens_above_the_window_that_it_was_asked_in(string sample, string asked, string answer)
    {
        using var game = new GameRig();
        sm_shots[sample].Show(game);

        game.Click(asked, $"{answer}/m_back");
        Assert.DoesNotContain(Scene.All<UIScreen>(), screen => screen.IsLive && screen.Owner.Name.StartsWith(answer));
    }
}
