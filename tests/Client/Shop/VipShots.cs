namespace MORV.Tests;

/// <summary>The patron levels, just after the player has reached a new one.</summary>
internal abstract class VipShot(int patronage) : IShot
{
    public virtual void Show(GameRig game)
    {
        game.Arrange(call => call.Changes.Grant([new(AccountingHelpers.VIP_XP_SKU, patronage)], AccountingHelpers.CSR_AWARD_SKU));
        game.Enter(new HomePhase());
        game.RunUntil(() => UIManager.Instance.IsOpen<VipUI>());
        game.App.Run(8);
    }
}

internal sealed class VipLevelsShot() : VipShot(patronage: 350);

internal sealed class VipTakenShot() : VipShot(patronage: 150)
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Click("VipUI/m_btnsAnchor", "RewardsUI/m_back");
        game.App.Run(1);
    }
}

/// <summary>A level that is still out of reach.</summary>
internal sealed class VipLockedShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        VipUI.OpenUI(5);
        game.App.Run(3);
    }
}

internal sealed class VipHowItWorksShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        VipUI.OpenUI(-1);
        game.App.Run(3);
        game.Click("VipUI/info");
    }
}
