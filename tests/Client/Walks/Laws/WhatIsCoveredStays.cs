namespace MORV.Tests;

/// <summary>While a screen covers the board or the battle, no key moves the camera or chooses a skill behind it.</summary>
internal sealed class WhatIsCoveredStays : Law
{
    private static readonly Key[] sm_keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.W, Key.A, Key.S, Key.D, Key.D1, Key.D2, Key.D3];

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        if (UIManager.Instance.ModalOverlay is null || Camera.Main is null)
            return [];

        // The camera moves by itself while fighters attack, and while a turn is played on a board.
        if (GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.ActiveCombatant: not { Waiting: true } }
            or BoardGamePhase { BoardGame.Processor: not { IsProcessing: false } })
            return [];
        var cover = UIManager.Instance.OpenUIs.First(screen => screen.IsModal);
        var key = sm_keys[random.Next(sm_keys.Length)];

        // Ignore what also changes without the key.
        string[] looks = [Look(key), LookAfter(game, key), Press(game, key)];
        return cover.IsLive && looks[0] == looks[1] && looks[1] != looks[2] ? [$"behind {NameOf(cover.Owner)} {key} changes {looks[1]} to {looks[2]}"] : [];
    }

    private static string Press(GameRig game, Key key)
    {
        Input.Feed(new(key, true, Input.MousePosition));
        var look = LookAfter(game, key);
        Input.Feed(new(key, false, Input.MousePosition));
        game.App.Frame(0.05f);
        return look;
    }

    private static string LookAfter(GameRig game, Key key)
    {
        // A key chooses a skill immediately. After a longer wait the fight might have continued by itself.
        game.App.Run(IsForSkill(key) ? 0.1f : 1, step: 0.05f);
        return Look(key);
    }

    private static bool IsForSkill(Key key) => key is Key.D1 or Key.D2 or Key.D3;

    /// <summary>Describes what the key could change. Adding zero avoids a difference between −0 and 0.</summary>
    private static string Look(Key key) => IsForSkill(key)
        ? $"skill {Scene.All<CombatSkillEntry>().FindIndex(entry => entry is { IsLive: true, IsSelected: true })}"
        : $"view {Camera.Main!.FieldOfView:0.0} from {Vector3.Round(Camera.Main.Owner.ToWorld(Vector3.Zero) * 10) / 10 + Vector3.Zero}";
}
