namespace MORV.Tests;

/// <summary>One click opens only one window, with an explanation if need be.</summary>
internal sealed class OneWindowAtATime : Law
{
    private static List<UIScreen> Windows => [.. UIManager.Instance.OpenUIs.Where(screen => screen.IsModal && screen.State is UIState.Opening or UIState.Open)];

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        // Objects in the 3D world may overlap.
        var point = new Vector2(random.Next((int)Device.ScreenSize.X), random.Next((int)Device.ScreenSize.Y));
        var control = new VisibleElement($"a click at {point}", point, "", IsControl: true);
        var before = Windows;
        if (Ways.Pressable() is { Count: > 0 } controls && random.Next(2) == 0)
            control = controls[random.Next(controls.Count)];

        // While the board shows a turn, the turn may open a window of its own at the same moment.
        var most = game.Session.BoardGame?.Stage is BoardStepProcessor { IsProcessing: true } ? 2 : 1;
        UiDriver.Click(control);
        game.App.Run(0.2f, step: 0.02f);
        var opened = Windows.Except(before).Where(screen => screen.TID != LoadingOverlay.ModalTID && !IsExplanation(screen)).ToList();
        return opened.Count > most ? [$"{NameOf(control)} opens {string.Join(" AND ", opened.Select(screen => $"{NameOf(screen.Owner)} ({Read(screen)})"))}"] : [];
    }

    private static bool IsExplanation(UIScreen screen) => NameOf(screen.Owner) is var name && (name.EndsWith("HowItWorksUI") || name.EndsWith("InfoUI"));

    private static string Read(UIScreen screen) => string.Join(" / ", screen.Owner.All<Label>().Where(label => label.IsLive).Select(label => label.Text).Take(3));
}
