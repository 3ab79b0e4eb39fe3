using Platform.Login;

namespace MORV.Tests;

internal sealed class PlayerLines : ConsoleLines
{
    public override IReadOnlyList<string> EndTheGame => ["DeletePersistData"];

    private static UserSaveData User => Session.UserSaveData;

    private static PlayerCustomizationSettings Looks => Session.PlayerCustomizationSettings;

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("SetPlayerLevel 5", () => User.PlayerProgression.LevelDisplay == 5);
        yield return new("SetVipLevel 5", () => User.VipProgression.Level == 5);
        yield return new("PrintPlayerInfo", Says: "Level: 4\nXP: ");
        yield return new("PrintVipInfo", Says: "VIP Level: 5\nVIP XP: ");
        yield return new("AwardSKU looks/bases/biscuit 1", () => User.AcquiredCustomizationOptions.Count == 1);

        yield return new("AwardAllCustomizationOptions", () => User.AcquiredCustomizationOptions.Count > 1);
        yield return new("SetPlayerBoardTokenBase biscuit", () =>
            User.GetCurrentCustomizationOptionForSlot(Looks.m_boardTokenBaseSlotTID) == TestContent.Id("looks/bases/biscuit"));
        yield return new("SetOverrideTokenModel maud Default", () => User.OverrideModelCombatantTID == TestContent.Id("heroes/maud-lanternhand"));
        yield return new("SetPlayerAvatar maud", () =>
            Social.LocalUser!.PlayerHandle!.FindAvatarKey() == tid.ToImageKey(TestContent.Id("heroes/maud-lanternhand")));
        yield return new("ClearOwnedCustomizationOptions", () => User.AcquiredCustomizationOptions.Count == 0);
        yield return new("ExportSaveData mine", Says: "CSRExportSaveData");
        yield return new("FillSaveData", Says: "Total Size - ");
        yield return new("DeletePersistData", () => UIManager.Instance.IsOpen<MessageBox>() && Session.Combatants.Count == 0);
    }
}
