namespace MORV.Tests;

public sealed class ButtonObjectsTests : BareScreens
{
    [Theory]
    [InlineData(false, false, true, false, "on")]
    [InlineData(false, true, true, false, "first time")]
    [InlineData(false, true, false, false, "off")]
    [InlineData(true, true, true, false, "initial")]
    [InlineData(true, true, true, true, "max")]
    public void Only_the_button_for_the_current_state_is_shown_and_a_click_runs_its_action(bool initial, bool firstTime, bool interactable, bool max, string said)
    {
        var button = Place<ButtonObjects>("screens/UI/ButtonObjects");
        button.Initialize(Say("initial"), Say("on"), Say("off"), Say("max"), Say("first time"));
        button.SetInitialState(initial);
        button.SetInitialInteractableState(firstTime);
        button.SetInteractable(interactable);
        button.SetMaxed(max);

        UiDriver.Click("ButtonObjects");

        Assert.Single(button.Owner.All<Button>());
        Assert.Equal([said], Said);
    }
}
