using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class CustomizationCallsTests : HeroWire
{
    [Theory]
    [InlineData("avatar", "heroes/pip-cinderbrush", None)]
    [InlineData("avatar", "heroes/button", InvalidCustomizationOption)] // locked
    [InlineData("title", "heroes/pip-cinderbrush", InvalidCustomizationOption)]
    [InlineData("title", "looks/bases/cork", CustomizationOptionNotValidForType)]
    [InlineData("base", "looks/bases/brass", FailedVIPLevelRequirement)]
    [InlineData("frame", "looks/frames/reed", CustomizationOptionLocked)] // comes with Ysk
    [InlineData("title", "looks/titles/house-rules", CustomizationOptionLocked)] // not acquired
    public void One_invalid_entry_leaves_everything_unchanged(string slot, string option, PlayerDataResponseStatus expected)
    {
        Wear(expected, ("effect", "looks/effects/sparks"), (slot, option));

        Assert.Equal(expected == None, Session.BoardTokenEffectCustomizationOptionTID == TestContent.Id("looks/effects/sparks"));
    }

    [Fact]
    public void A_granted_board_die_is_marked_as_new_once_and_can_be_selected()
    {
        Assert.Equal(TestContent.Id("dice/board"), Session.SelectedBoardDieInventoryItemTID);
        Give("ZL-MORV2-LOOK-DIE-GLASS");
        Give("ZL-MORV2-LOOK-DIE-GLASS");

        Wear(None, ("die", "looks/dice/glass"));

        Assert.Single(Session.AlertsSaveData.ToModifications().UnseenBoardDieTIDs!);
        Assert.NotEqual(TestContent.Id("dice/board"), Session.SelectedBoardDieInventoryItemTID);
        Assert.Equal(6, DieCollection.Create(Session.SelectedBoardDieInventoryItemTID, Session).Dice.Single().NumFaces);
    }

    [Fact]
    public void A_hero_can_be_used_as_the_token_in_an_unlocked_pose()
    {
        var pip = Session.Hero("pip-cinderbrush");
        void Pose(CombatantSaveData hero, int pose, PlayerDataResponseStatus expected) => Ask(
            new ApplyCustomizationOptionRequestMessage { CombatantTID = hero.CombatantTID,
            PoseType = (PlayerCustomizationSettings.CombatantPoseType)pose }, expected);
        Pose(Ysk, 0, CombatantLocked);
        Pose(pip, -1, InvalidCombatantPoseType);
        Pose(pip, 1, LevelRequirementNotMet);
        SetProgress(pip, ProgressionType.Level, 59);

        Pose(pip, 1, None);

        Assert.Equal((pip.CombatantTID, 1), (Session.UserSaveData.OverrideModelCombatantTID, Session.BoardTokenPose));
    }

    private void Wear(PlayerDataResponseStatus expected, params (string Slot, string Option)[] choices) => Ask(
        new ApplyCustomizationOptionRequestMessage
        {
            SlotOptionDict = choices.ToDictionary(
                choice => TestContent.Id($"looks/slots/{choice.Slot}"), choice => TestContent.Id(choice.Option)),
        },
        expected);
}
