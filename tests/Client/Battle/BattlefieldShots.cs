namespace MORV.Tests;

/// <summary>A few turns of a fight, in the surroundings of one board.</summary>
public abstract class BattlefieldShot(string place) : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, 12, SampleBattle.THREE_HEROES, 12, "creaseman lampmoth lint");
        battle.SetUp.WaveBackdropTID = TestContent.Id($"visuals/battles/{place}");
        battle.Enter().AwaitChoice();
        game.App.Run(0.5f);
    }
}

public sealed class BattlefieldOneShot() : BattlefieldShot("candle-row");
public sealed class BattlefieldTwoShot() : BattlefieldShot("the-post-road");
public sealed class BattlefieldThreeShot() : BattlefieldShot("standing-water");
public sealed class BattlefieldFourShot() : BattlefieldShot("low-tide");
public sealed class BattlefieldFiveShot() : BattlefieldShot("the-kiln-hills");
public sealed class BattlefieldSixShot() : BattlefieldShot("the-stopped-clock");
public sealed class BattlefieldSevenShot() : BattlefieldShot("the-court-of-hedges");
public sealed class BattlefieldEightShot() : BattlefieldShot("the-wandering-hills");
public sealed class BattlefieldNineShot() : BattlefieldShot("the-toy-cupboard");
public sealed class BattlefieldTenShot() : BattlefieldShot("the-last-drawer");
public sealed class BattlefieldTallCandleShot() : BattlefieldShot("tall-candle");
