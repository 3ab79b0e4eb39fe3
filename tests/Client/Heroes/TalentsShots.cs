namespace MORV.Tests;

/// <summary>The sheet of a hero with two unfinished talent trees, and enough thread to continue them.</summary>
internal class LinedSheetShot : IShot
{
    protected virtual string[] Clicks => [];

    public virtual void Show(GameRig game)
    {
        game.Arrange(call =>
        {
            var maud = call.Session.Hero(TalentsUITests.MAUD);
            maud.Progress.SetHeroRank(4);
            maud.UpdateStars();
            maud.AddTalentPoints(1, 3);
            TalentsUITests.Sew(maud, "river", 0, 1, 2, 3, 4);
            TalentsUITests.Sew(maud, "hedge", 0, 1, 3, 5);
            call.Changes.Give(TalentsUITests.COTTON, 34);
            call.Changes.Give(Roster.GEMS, 740);
        });
        TalentsUITests.OpenSheet(game);
        foreach (var path in Clicks)
        {
            UiDriver.Click(path);
            game.App.Run(0.6f);
        }
    }
}

internal sealed class TalentsShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton"];
}

internal sealed class TalentTreeShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton", "openRiver"];
}

internal sealed class TalentNodeShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton", "openHedge", "hedge/node-6"];
}

internal sealed class StatTalentShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton", "openRiver", "river/node-5"];
}

internal sealed class TalentsHowItWorksShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton", "TalentsUI/info"];
}

internal sealed class ThreadShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton", "TalentsUI/thread"];
}

internal sealed class SilkThreadShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton", "TalentsUI/thread", "silk/m_buyButtonObjects"];
}

internal sealed class UnpickShot : LinedSheetShot
{
    protected override string[] Clicks => ["m_talentsButton", "TalentsUI/m_resetButtonObjects"];
}

internal class ShardInspectorShot : LinedSheetShot
{
    protected virtual string Shards => "ZL-MORV2-SHARD-MAUD";

    public override void Show(GameRig game)
    {
        base.Show(game);
        OnScreen.Of<IInspectable>(game.Session.GetCurrencyTemplate(Shards))!.ShowGenericInspector();
        game.App.Run(2);
    }
}

/// <summary>The clippings of a hero whom the player doesn't have.</summary>
internal sealed class ShardInspectorOfAStrangerShot : ShardInspectorShot
{
    protected override string Shards => "ZL-MORV2-SHARD-AURELLE";
}
