namespace MORV.Tests;

internal sealed class BoxLines : ConsoleLines
{
    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("OpenLootBox gold-box 2", () => IsBox(2));
        game.Click("RewardsUI/m_back"); // the next one opens
        yield return new("PrintLootBox gold-box", () => IsBox(1), Says: "CSR: gold-box: ");
        yield return new("PrintLootBox finds/mercenary", () => IsBox(1), Says: "CSR: mercenary: 1 of 100% a mercenary");
        game.Click("RewardsUI/m_back");
        yield return new("OpenLootBox gold-box 3 true", () => UIManager.Instance.IsOpen<RewardsUI>() && !IsBox(3));
    }

    private static bool IsBox(int number) => UiDriver.Look().Exists(sight => sight.Text == $"gold-box: {number}");
}
