namespace MORV.Client;

[ShownAtHome(HomePopUp.VipLevelUp)]
internal sealed class VipLevelUpAtHome : IHomePopUp
{
    public void TryShow() => VipUI.TryShowVipLevelUp();
}
