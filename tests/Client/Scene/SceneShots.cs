using Platform.Trails;

namespace MORV.Tests;

/// <summary>All four rigs at once: the smallest and the tallest hero, the token and a die.</summary>
public sealed class FourRigsShot : IShot
{
    public bool IsMetInPlay => false;

    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        var figure = TestContent.Id("visuals/rigs/figure");
        var back = new SceneObject("Back", UICanvas.GetUICanvas("Popups")!.Owner, withBox: true);
        back.Add<Image>().Style = "backdrop";
        back.Box!.Fill();
        foreach (var (place, hero) in new[] { "heroes/zibb-tallyclaw", "heroes/widow-sedge" }.Index())
        {
            AppearanceVisualCombatantOffscreenRenderer.Create(
                Image(place), figure, TestContent.Id($"visuals/{hero}"), TestContent.Id(hero), 320, 320, true);
        }

        var token = new TokenVisualHolder(new(320, 320))
        {
            BaseOptionTID = TestContent.Id("looks/bases/brass"), ModelOptionTID = TestContent.Id("heroes/maud-lanternhand"),
            ModelEffectTID = TestContent.Id("looks/effects/sparks"),
        };
        AppearanceVisualOffscreenRenderer.Create(Image(2), figure, token, true);
        var rig = AppearanceVisualOffscreenRenderer.Create(
            Image(3), TestContent.Id("visuals/rigs/die"), TestContent.Id("visuals/Die"), 320, 320, false)!;
        var die = game.Session.Loader.Require<InventoryItemTemplate>(TestContent.Id("dice/board"));
        var outcome = ItemInstance.Create(die, MORVConsts.INVALID_INDEX, 0, null, null, game.Session).GetRollOutcomeForFaceIndex(0)!;
        ((DieAppearanceVisual)rig.Visual!).Init(outcome, null, DiceVisualizationType.UI, 1);
        Scene.Find("m_rotationAnchor")!.LocalAngles = new(0, 150, 0);
        game.App.Run(1);

        RawImage Image(int place)
        {
            var image = new SceneObject("Image", back, withBox: true);
            image.Box!.SizeDelta = new(320);
            image.Box.AnchoredPosition = new(320 * place - 480, 0);
            return image.Add<RawImage>();
        }
    }
}

internal sealed class DieInFlightShot : IShot
{
    public void Show(GameRig game)
    {
        BoardShot.Late(game, 0).Throw(6);
        game.RunUntil(() => Scene.All<Trail>().Count > 0);
        game.App.Run(0.33f);
    }
}

/// <summary>A missile's trail is a tube, which sags if the missile is water.</summary>
internal sealed class MissileShot : IShot
{
    public void Show(GameRig game)
    {
        var combat = new SampleBattle(game, 18, "sel-threewater", 9, "pinlet the-paperweight lint").Enter().Combat;
        game.RunUntil(() => combat.InitCompleted, 60);
        var caster = combat.AllCombatants[0];
        combat.ForceNextCombatant(caster);
        caster.ActivatableSkills.ForEach(skill => skill.CooldownRemaining = skill.SkillIndex == 0 ? 0 : 2);
        combat.SetAutoPlay(true);
        game.RunUntil(() => Scene.All<Trail>().Exists(trail => trail is { EnablePhysics: true, Points.Count: > 7 }), 60);
    }
}

/// <summary>A boss's attack distorts the air.</summary>
public sealed class BossBlowShot : IShot
{
    public void Show(GameRig game)
    {
        var combat = new SampleBattle(game, 18, SampleBattle.FIVE_HEROES, 16, "envelope the-paperweight pinlet").Enter().Combat;
        game.App.Run(2);
        foreach (var figure in combat.AllCombatants.Select(fighter => (CombatantAppearanceVisual)fighter.Visual!))
            figure.AnimatorWrapper!.SetTrigger(figure.Combatant!.CurrentTeam == CombatTeamID.Player ? "tCast" : "tAttack");
        game.RunUntil(() => Scene.All<Shockwave>().Count > 0);
        game.App.Run(0.12f);
    }
}

/// <summary>The picture of the board that remains behind a screen that pauses the game.</summary>
internal sealed class SnapshotShot : IShot
{
    public void Show(GameRig game)
    {
        BoardShot.Late(game, 0).Continue();
        var pausing = new SceneObject("Pausing");
        pausing.Add<PausingUI>();
        pausing.IsActive = false;
        game.App.Run(0.1f);
        Assert.NotNull(Camera.Main);

        pausing.IsActive = true;
        game.App.Run(0.5f);
        Assert.Null(Camera.Main);
    }
}
