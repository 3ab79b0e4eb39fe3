namespace MORV.Tests;

internal sealed class GuildRenameShot : IShot
{
    public void Show(GameRig game)
    {
        GuildManagerTests.Found(game, "Friends of the Left Glove");
        game.Enter(new HomePhase());
        GuildRenameUI.OpenUI();
        game.App.Run(0.6f);
        UiDriver.Type("Friends of Both Gloves");
        game.App.Run(0.5f);
    }
}

internal sealed class GuildNoteShot : IShot
{
    public void Show(GameRig game)
    {
        GuildManagerTests.Found(game);
        game.Enter(new HomePhase());
        GuildEditMOTDUI.OpenUI();
        game.App.Run(0.6f);
        UiDriver.Type(". Sow at nine, bring somebody who can be hit. Whoever lost a tooth in the chest: it is on the shelf, next to the other one.");
        game.App.Run(0.5f);
    }
}

internal sealed class GuildOverviewShot : IShot
{
    public void Show(GameRig game)
    {
        GuildManagerTests.Found(game, "Friends of the Left Glove");
        MORVGuildManager.Instance.CSRAddGuildXP(MORVGuildManager.Instance.LocalGuildID!, 2100);
        game.Enter(new HomePhase());
        GuildOverviewUI.OpenUI();
        game.App.Run(1);
    }
}
