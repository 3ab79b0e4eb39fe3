namespace MORV.Tests;

internal sealed class ThisWeekShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 4).OnFriday();
        game.Click("HomeUI/events");
    }
}

/// <summary>A weekend with more open events than usual.</summary>
internal sealed class BusyWeekShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 9).OnFriday();
        game.Advance(TimeSpan.FromDays(7));
        game.App.Run(3);
        Traveller.ReachTheHub(game);
        game.Click("HomeUI/events");
    }
}

/// <summary>The events on a weekend with hosts of tournaments, for whose factions heroes can be summoned.</summary>
internal sealed class WeekWithHostsShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 9).OnFriday();
        game.Click("HomeUI/events");
    }
}

/// <summary>The hub's tiles for an activity and two offers.</summary>
internal sealed class HubTilesShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 4).OnFriday();
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        foreach (var offer in OfferManager.Instance.CurrentOffers)
            offer.DismissOffer();
        UIManager.CloseUI(UIManager.Instance.GetUI<OfferPopupUI>());
        game.App.Run(2);
    }
}

/// <summary>The battlefields of the three kinds of dungeon that have no runes.</summary>
internal abstract class DungeonPlaceShot(string level, string heroes) : IShot
{
    public void Show(GameRig game)
    {
        var card = game.Session.Loader.Require<DungeonDifficultyLevelTemplate>(TestContent.Id($"dungeons/{level}"));
        var wave = string.Join(' ', card.Waves[0]!.Combatants.Select(foe => TestContent.Library.Index.PathOf(foe!.m_combatantTID)!.Replace("enemies/", "")));
        var battle = new SampleBattle(game, level: 20, heroes, enemyLevel: 20, wave);
        battle.SetUp.WaveBackdropTID = card.SelectRandomBackdrop(game.Session);
        battle.Enter().AwaitChoice();
    }
}

internal sealed class RingPlaceShot() : DungeonPlaceShot("ring/lume/05", SampleBattle.FIVE_HEROES);

internal sealed class TablePlaceShot() : DungeonPlaceShot("table/great-blot/05", SampleBattle.FIVE_HEROES);

internal sealed class HallPlaceShot() : DungeonPlaceShot("halls/kilnfolk/05", "brick-olund bodo-kettle tam-greenglaze nettie-shard");
