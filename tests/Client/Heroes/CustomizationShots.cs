namespace MORV.Tests;

/// <summary>The pages on which players choose their looks. This player owns a little of everything.</summary>
internal abstract class LookShot : IShot
{
    protected abstract string[] Clicks { get; }

    public void Show(GameRig game)
    {
        game.Arrange(call => CustomizationTests.GrantLooks(call));
        game.Enter(new HomePhase());
        PlayerCustomizeUI.OpenUI();
        game.App.Run(0.6f);
        game.Click(Clicks);
        game.App.Run(1);
    }
}

internal sealed class LookPictureShot : LookShot
{
    protected override string[] Clicks => [];
}

internal sealed class LookFrameShot : LookShot
{
    protected override string[] Clicks => ["m_subTabsGroup/frame"];
}

internal sealed class LookBaseShot : LookShot
{
    protected override string[] Clicks => ["TokenTab"];
}

internal sealed class LookFigureShot : LookShot
{
    protected override string[] Clicks => ["TokenTab", "figure"];
}

internal sealed class LookEffectShot : LookShot
{
    protected override string[] Clicks => ["TokenTab", "effect"];
}

/// <summary>On the board, a pawn on a biscuit with moths around it.</summary>
internal sealed class DressedTokenShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call =>
        {
            CustomizationTests.GrantLooks(call);
            call.Changes.Apply(new UserSaveModification_OverrideTokenModelSet(0, PlayerCustomizationSettings.CombatantPoseType.NotSet));
            foreach (var (slot, option) in new[] { ("base", "bases/biscuit"), ("model", "models/pawn"), ("effect", "effects/moths") })
                call.Changes.Apply(new UserSaveModification_CustomizationOptionSet(TestContent.Id($"looks/slots/{slot}"), TestContent.Id($"looks/{option}")));
        });
        new BoardPlayer(game).Continue();
    }
}

internal sealed class LookTitleShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        PlayerTitleSelectionUI.OpenUI();
        game.App.Run(0.6f);
    }
}

internal sealed class LookNameShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        PlayerHandleRenameUI.OpenUI(allowCancel: true, null);
        game.App.Run(0.6f);
    }
}

internal sealed class LookInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        PlayerCustomizationOptionInspectorUI.OpenUI(
            game.Session.Loader.Require<PlayerCustomizationOptionTemplate>(TestContent.Id("looks/frames/reed")));
        game.App.Run(0.6f);
    }
}
