namespace MORV.Tests;

/// <summary>
/// Players who only press keys lose nothing, except for throws and tries. Each press reaches a single button. While a note with a button is
/// open, it must be that one.
/// </summary>
internal sealed class KeysNeverSpend : Law
{
    private const int MOST_PRESSES = 6;

    /// <summary>Closes what has been opened since the note appeared.</summary>
    private const string BACK = "m_back";

    /// <summary>Space and Enter do the most, so they are the most frequent.</summary>
    private static readonly Key[] sm_keys =
    [
        Key.Space, Key.Space, Key.Space, Key.Space, Key.Space, Key.Space, Key.Space, Key.Enter, Key.Enter, Key.Enter,
        Key.Tab, Key.Delete, Key.Backspace, Key.H, Key.B, Key.L, Key.E, Key.F,
    ];

    /// <summary>Whether Enter has a special meaning: it confirms a message box, does what a lesson asks for, or ends the typing.</summary>
    private static bool IsAsked =>
        UIManager.Instance.IsOpen(MessageBox.TID) || UIManager.Instance.IsOpen<UnlockConfirmationUI>() || Ui.Focus is not null
        || Scene.All<TutorialVeil>().Count > 0;

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        if (Belongings.AreAboutToChange(game.Session))
            return [];
        var before = Belongings.Of(game.Session, withTries: false);
        List<string> pressed = [], breaches = [];
        for (var presses = random.Next(1, MOST_PRESSES + 1); presses > 0; presses--)
        {
            var key = sm_keys[random.Next(sm_keys.Length)];
            if (key == Key.Enter && IsAsked)
                continue;
            var note = Scene.All<DialogPopup>().Find(popup => popup.Owner.GetBelow<CoreButton>() is { IsLive: true });

            // The note and its button may be gone after the press.
            var ofNotes = Scene.All<DialogPopup>().SelectMany(popup => popup.Owner.All<CoreButton>()).Select(button => button.Owner).ToList();
            var buttons = Press(key);
            pressed.Add($"{key} ({string.Join(" and ", buttons.Select(NameOf))})");
            if (buttons.Count > 1)
                breaches.Add($"one press reaches several buttons: {pressed[^1]}");
            else if (note is not null && buttons.Exists(button => !ofNotes.Contains(button) && button.Name != BACK))
                breaches.Add($"a key passes by the note that is up: {pressed[^1]}");
            game.App.Run(random.NextSingle(), step: 0.05f);
        }
        game.ComesToRest(5);
        if (Belongings.Loss(before, Belongings.Of(game.Session, withTries: false)) is { } loss)
            breaches.Add($"keys alone cost {loss}: {string.Join(", ", pressed)}");
        return breaches;
    }

    private static List<SceneObject> Press(Key key)
    {
        List<SceneObject> clicked = [];
        var listeners = Scene.All<CoreButton>().ConvertAll(button => (Button: button, Note: (Action)(() => clicked.Add(button.Owner))));
        listeners.ForEach(one => one.Button.Clicked += one.Note);
        UiDriver.Press(key);
        listeners.ForEach(one => one.Button.Clicked -= one.Note);
        return [.. clicked.DistinctBy(WholeOf)];
    }
}
