namespace MORV.Tests;

/// <summary>Windows with details about a hero, a skill or an item.</summary>
public sealed class InspectionTests
{
    [Theory]
    [InlineData("GuildInProgress", "EncounterInProgressUI/m_anchor/inspect", "PlayerInspectorUI")]
    [InlineData("OfferOfHero", "CharacterOfferPopup/m_skillsAnchor/Button", "SkillInspectorUI")]
    [InlineData("OfferOfThings", "OfferPopupUI/m_displayList/Button", "StoreItemDetailsUI")]
    [InlineData("ShardInspector", "ShardInspectorUI/m_passiveTalentEntry/info", "PassiveTalentInspectorUI")]
    [InlineData("ShardInspectorOfAStranger", "ShardInspectorUI/decree", "SkillInspectorUI")]
    [InlineData("ShardInspectorOfAStranger", "ShardInspectorUI/m_passiveTalentEntry/info", "PassiveTalentInspectorUI")]
    public void An_inspector_opens_above_the_window_from_which_it_was_opened(string sample, string asked, string answer)
    {
        using var game = new GameRig();
        ShotTests.Named(sample).Show(game);

        game.Click(asked, $"{answer}/m_back");
        Assert.DoesNotContain(Scene.All<UIScreen>(), screen => screen.IsLive && screen.Owner.Name.StartsWith(answer));
    }

    [Fact]
    public void Shards_say_how_strong_the_hero_will_be_on_joining()
    {
        using var game = new GameRig();
        ShotTests.Named("ShardInspectorOfAStranger").Show(game);

        var power = game.Session.Hero("aurelle").CalculatePowerRating(game.Session, null, StatsComponent.EvaluatorType.Player).Power;
        Assert.Equal($"{power}", TextOf("ShardInspectorUI/m_powerRatingText"));
    }
}
