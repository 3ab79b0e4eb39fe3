namespace MORV.Client;

[ShownAtHome(PopUpRank.VipLevelUp)]
internal sealed class VipLevelUpAtHome : IPopUp
{
    public void TryShow() => VipUI.TryShowVipLevelUp();
}
