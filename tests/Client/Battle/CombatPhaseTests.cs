using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class CombatPhaseTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("two-pinlets", "battle")]
    [InlineData("the-paperweight", "boss")]
    public void A_press_closes_the_introduction_of_both_sides_and_the_right_music_starts_with_the_fight(string encounter, string playlist)
    {
        var card = m_game.Session.Loader.Require<EncounterCardTemplate>(TestContent.Id($"encounters/candle-row/{encounter}"));
        var phase = new CombatPhase(new SampleBattle(m_game, 14, SampleBattle.THREE_HEROES, 12, "lint").SetUp);
        phase.InitInfo!.WaveBackdropTID = card.SelectRandomBackdrop(m_game.Session);
        GameManager.Instance.SetNextPhase(phase);
        m_game.RunUntil(() => phase.Combat?.CurrentEnemyTeam is not null);

        UiDriver.Press(Key.Space);
        m_game.App.Run(0.1f);

        Assert.True(phase.Combat!.InitCompleted);
        Assert.Equal(playlist, Mixer.Music()!.Current!.Name);
    }

    [Fact]
    public void No_turn_begins_while_models_are_loaded_in_the_background()
    {
        var phase = new CombatPhase(new SampleBattle(m_game, 14, SampleBattle.THREE_HEROES, 12, "lint").SetUp);
        PrefillHelper.DelayAsyncCacheAndPrefill(true);
        GameManager.Instance.SetNextPhase(phase);
        m_game.RunUntil(() => phase.Combat?.CurrentEnemyTeam is not null);

        m_game.App.Run(3);
        Assert.False(phase.Combat!.InitCompleted);

        PrefillHelper.DelayAsyncCacheAndPrefill(false);
        m_game.RunUntil(() => phase.Combat.ActiveCombatant is not null);
    }

    [Fact]
    public void The_banner_of_a_new_wave_does_not_count_empty_waves()
    {
        var battle = new SampleBattle(m_game, 14, SampleBattle.THREE_HEROES, 1, "lint", "lint");
        var waves = battle.SetUp.EnemyTeam!;
        battle.SetUp.EnemyTeam = new SimpleCombatTeamSequence(Team(0), new CombatTeam(), Team(1));
        battle.Enter().AwaitChoice();

        battle.Combat.KillTeam(CombatTeamID.Enemy);
        battle.Click(battle.Combat.Enemy());
        m_game.RunUntil(() => battle.Combat.WaveManager.EnemyWaveIndex == 2);

        Assert.Equal("Wave 2 / 2", TextOf("CombatHUDUI/m_bannerText"));

        CombatTeam? Team(int index) => waves.GetCombatTeam(m_game.Session, null, index, null, false);
    }

    [Fact]
    public void One_click_on_a_foe_strikes_it_and_a_press_that_slips_off_does_not()
    {
        var battle = Enter("creaseman lampmoth lint");
        var hero = battle.AwaitChoice();
        var foe = hero.TargetableCombatants[0];
        var other = hero.TargetableCombatants[1];

        battle.Click(foe, other);
        battle.Click(hero);
        Assert.True(hero.Waiting);
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "This card isn’t for them");

        battle.Click(foe);
        m_game.RunUntil(() => foe.HealthPercentage < 1);
        Assert.Equal(foe.PositionIndex, battle.Combat.ActionRecords[^1].TargetIndex);
    }

    [Fact]
    public void A_click_on_the_effects_of_a_foe_strikes_the_foe()
    {
        var battle = Enter("lint");
        var hero = battle.AwaitChoice();
        var foe = hero.TargetableCombatants[0];
        foreach (var effect in (ReadOnlySpan<string>)["bold", "stout", "swift"])
            foe.ApplyAugment(foe, TestContent.Library.Get<AugmentTemplate>($"augments/{effect}"), 2);
        m_game.App.Run(0.5f);

        battle.Click(UiDriver.Look().Last(static sight => sight.Path.Contains("EnemyHealthBar/m_effects")).Middle);

        Assert.False(hero.Waiting);
    }

    [Fact]
    public void A_press_that_ends_behind_the_pause_menu_strikes_nobody()
    {
        var hero = Enter("creaseman").AwaitChoice();
        var point = SampleBattle.PointOf(hero.TargetableCombatants[0]);
        Input.Feed(new(Key.Mouse0, true, point));
        m_game.App.Run(0.1f);
        UiDriver.Press(Key.Back);
        m_game.App.Run(0.5f);

        Input.Feed(new(Key.Mouse0, false, point));
        m_game.App.Run(0.1f);

        Assert.True(UIManager.Instance.IsOpen<CombatSettingsUI>());
        Assert.True(hero.Waiting);
    }

    [Theory]
    [InlineData(CombatPlaySpeed.OneX, true)]
    [InlineData(CombatPlaySpeed.FourX, false)] // at this speed it would only be noise
    public void A_blow_has_a_swing_sound_unless_the_battle_runs_at_high_speed(CombatPlaySpeed speed, bool isHeard)
    {
        var battle = Enter("the-paperweight");
        var hero = battle.AwaitChoice();
        battle.Combat.SetCombatSpeed(speed);
        List<string> heard = [];
        Mixer.Played += heard.Add;

        battle.Click(hero.TargetableCombatants[0]);
        m_game.RunUntil(() => battle.Combat.ActiveCombatant != hero);

        Assert.Equal(isHeard, heard.Contains("swing"));
    }

    [Fact]
    public void A_falling_shield_has_a_sound()
    {
        var battle = Enter("creaseman");
        var hero = battle.AwaitChoice();
        List<string> heard = [];
        Mixer.Played += heard.Add;

        hero.Visual!.FloatText(battle.Combat.Settings.m_shieldIncreaseText, 40);

        Assert.Equal(["shield"], heard);
    }

    [Theory]
    [InlineData("m_dodgedText", "DodgeRight")]
    [InlineData("m_healthIncreaseText", "Healed")]
    public void A_stunned_fighter_reacts_to_events_at_once_and_not_when_the_stun_ends(string text, string state)
    {
        var battle = Enter("creaseman");
        battle.AwaitChoice();
        var foe = battle.Combat.Enemy();
        foe.ApplyAugment(foe, TestContent.Library.Get<AugmentTemplate>("augments/stun"), 1);
        m_game.App.Run(0.5f);

        foe.Visual!.FloatText(UnitTestHelpers.GetVariable<int>(battle.Combat.Settings, text), 5);
        m_game.App.Run(0.1f);

        Assert.Equal(Animator.Hash(state), ((CombatantAppearanceVisual)foe.Visual).Owner.Get<Animator>()!.State(0).NameHash);
    }

    [Fact]
    public void Clicking_a_hidden_foe_explains_it_and_the_turn_goes_on()
    {
        var battle = Enter("creaseman lampmoth lint");
        var hero = battle.AwaitChoice();
        var foe = hero.TargetableCombatants[0];
        foe.Stealthed = true;

        battle.Click(foe);
        m_game.App.Run(0.3f);

        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Hidden while others stand");
        Assert.True(hero.Waiting);
    }

    [Fact]
    public void A_click_on_a_foe_out_of_reach_does_not_strike_the_one_behind_it()
    {
        var battle = Enter("taper-knight taper-knight snuffer drip");
        var hero = battle.AwaitChoice();
        var front = battle.Combat.Enemy(0);
        var behind = battle.Combat.Enemy(3);
        front.Stealthed = true;
        behind.Exposed = true;
        Assert.Contains(behind, hero.TargetableCombatants);

        var from = SampleBattle.PointOf(front);
        var to = SampleBattle.PointOf(behind);
        var shared = Enumerable.Range(0, 50).Select(step => Vector2.Lerp(from, to, step / 50f)).First(point => FiguresAt(point) > 1);
        battle.Click(shared);

        Assert.True(hero.Waiting);
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Hidden while others stand");

        static int FiguresAt(Vector2 point) => Raycast.Along(Camera.Main!.RayThrough(point), new RayHit[4]);
    }

    [Fact]
    public void A_sleeping_fighter_is_not_announced_an_extra_action()
    {
        var battle = Enter("creaseman lampmoth lint");
        var awake = battle.AwaitChoice().TargetableCombatants[0];
        var asleep = battle.Combat.Enemy(2);
        asleep.IsAsleep = true;

        asleep.IncrementActionsRemaining();
        m_game.App.Run(0.3f);
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Text == "Extra action");

        awake.IncrementActionsRemaining();
        m_game.App.Run(0.3f);
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Extra action");
    }

    [Fact]
    public void A_click_on_a_fallen_friend_says_that_the_skill_does_not_reach_it()
    {
        var battle = Enter("the-paperweight");
        m_game.RunUntil(() => battle.Combat.ActiveCombatant is { Waiting: true, Template.name: "sel-threewater" }
            || Skips(battle), 60);
        var friend = battle.Combat.Hero(2);
        battle.Combat.KillCombatant(friend);
        UiDriver.Press(Key.D2);
        m_game.App.Run(2);

        battle.Click(friend);
        m_game.App.Run(0.3f);

        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Fallen, and out of reach");

        static bool Skips(SampleBattle battle)
        {
            if (battle.Combat.ActiveCombatant is { Waiting: true } other)
                ((PlayerInputHandler)other.InputHandler!).SelectTarget(other.TargetableCombatants[0]);
            return false;
        }
    }

    [Fact]
    public void A_living_fighter_always_shows_some_health_and_the_bar_of_a_removed_one_disappears()
    {
        var battle = Enter("creaseman lampmoth lint");
        var hero = battle.AwaitChoice();
        var figure = (CombatantAppearanceVisual)hero.Visual!;
        var bar = figure.HealthBar!;
        hero.StatsContainer!.AddHealth(1 - hero.CurrentHealth);
        bar.UpdateBar(0);
        var life = bar.Owner.Find("m_healthFill")!;
        Assert.True(life.Get<Image>()!.Fill >= 0.05f);
        var element = bar.Owner.Find("m_elementIcon")!;
        Assert.Equal(LeftOf(element), LeftOf(life) + life.Box!.Area.Width, 0.1f); // beside the element, not behind it

        figure.Owner.Position += Vector3.UnitX;
        m_game.App.Run(0.3f);
        Assert.Equal(0, bar.Owner.Box!.Alpha);
        hero.StatsContainer.AddHealth(hero.MaxHealth);
        bar.UpdateBar(1);
        Assert.False(bar.IsAnimating); // nobody sees it, so the battle doesn't wait
        figure.Owner.Position -= Vector3.UnitX;
        m_game.App.Run(0.3f);
        Assert.Equal(1, bar.Owner.Box.Alpha);

        float LeftOf(SceneObject part) => bar.Owner.ToLocal(part.ToWorld(new(part.Box!.Area.X, 0, 0))).X;
    }

    [Fact]
    public void Shields_that_a_fighter_has_had_since_the_start_of_the_turn_stay_visible_after_they_were_all_lost()
    {
        var hero = Enter("creaseman").AwaitChoice();
        var bar = ((CombatantAppearanceVisual)hero.Visual!).HealthBar!;
        hero.StatsContainer!.AddShields(hero.MaxHealth / 2);
        hero.StatsContainer.SaveStartingShields();
        hero.StatsContainer.AddShields(-hero.MaxHealth);

        bar.UpdateBar(0);

        Assert.Equal(0, FillOf("m_shieldFill"));
        Assert.Equal(0.5f, FillOf("m_startingShieldFill"), 0.01f);

        float FillOf(string part) => bar.Owner.Find(part)!.Get<Image>()!.Fill;
    }

    [Fact]
    public void The_health_bar_shows_the_cooldown_of_a_skill_only_after_its_use_also_before_another_action()
    {
        var battle = new SampleBattle(m_game, 12, "pip-cinderbrush", 12, "the-paperweight").Enter();
        var hero = battle.AwaitChoice();
        hero.IncrementActionsRemaining();
        var ready = ((CombatantAppearanceVisual)hero.Visual!).HealthBar!.Owner.GetBelow<SkillPip>()!.Owner.Find("m_ready")!;

        UiDriver.Press(Key.D2); // the first skill with a cooldown
        battle.Click(hero.TargetableCombatants[0]);
        m_game.RunUntil(() => battle.Combat.ExecutingCombatStep.TurnStep == CombatTurnStep.ExecuteSkill);
        m_game.App.Run(0.5f);
        Assert.True(ready.IsActive);

        Assert.Same(hero, battle.AwaitChoice());
        Assert.False(ready.IsActive);
    }

    [Fact]
    public void A_hero_enters_on_the_base_of_the_player_token_and_fights_without_it()
    {
        var battle = new SampleBattle(m_game, 12, "pip-cinderbrush", 12, "the-paperweight").Enter();
        m_game.RunUntil(() => Scene.All<TokenBase>().Exists(foot => foot.IsLive));
        var hero = battle.AwaitChoice();
        Assert.Empty(Scene.All<TokenBase>());

        hero.ClearSkillCooldowns(force: true);
        UiDriver.Press(Key.D3); // a skill with a leap
        battle.Click(hero.TargetableCombatants[0]);
        m_game.RunUntil(() => battle.Combat.ActiveCombatant != hero);

        Assert.Equal(2, battle.Combat.ActionRecords[0].SkillIndex);
        Assert.Empty(Scene.All<TokenBase>());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_new_motion_also_ends_a_motion_that_the_callback_of_the_last_one_has_started(float seconds)
    {
        var figure = (CombatantAppearanceVisual)Enter("creaseman").AwaitChoice().Visual!;
        var ended = 0;
        figure.MoveToLocation(figure.Owner, seconds, null, null, () => figure.MoveToLocation(figure.Owner, 1, null, null, () => ended++));

        figure.MoveToLocation(figure.Owner, duration: 1, distanceCurve: null, heightCurve: null, onComplete: null);

        Assert.Equal(1, ended);
    }

    [Fact]
    public void A_skill_can_be_chosen_by_its_key_and_cools_down_afterwards()
    {
        var battle = Enter("creaseman lampmoth lint");
        var hero = battle.AwaitChoice();
        var first = hero.InputHandler!.SelectedSkill;
        var skill = hero.ActivatableSkills[1];

        // The cards are hidden while the sheet is open.
        UiDriver.Click("CombatHUDUI/pip-cinderbrush");
        m_game.App.Run(1);
        UiDriver.Press(Key.D2);
        UiDriver.Press(Key.Back);
        m_game.App.Run(1);
        Assert.Same(first, hero.InputHandler.SelectedSkill);

        UiDriver.Press(Key.D2);
        Assert.Same(skill, hero.InputHandler.SelectedSkill);
        Assert.NotEmpty(TextOf("CombatHUDUI/m_description"));
        battle.Click(hero.TargetableCombatants[0]);
        m_game.RunUntil(() => battle.Combat.ActiveCombatant != hero);

        Assert.False(skill.CanBeChosen);
    }

    [Fact]
    public void A_shade_over_a_cooling_skill_shows_how_many_turns_are_left()
    {
        var skill = Enter("creaseman lampmoth lint").AwaitChoice().ActivatableSkills[1];
        skill.ResetCooldown();
        skill.DecrementCooldown();
        m_game.App.Run(0.1f);

        var left = skill.GetMaxCooldown() - 1;
        Assert.Equal($"{left}", TextOf("CombatHUDUI/m_cooldownText"));
        Assert.Equal(left / (left + 1f), UiDriver.Find<Image>("CombatHUDUI/m_cooldownFill").Fill);
    }

    [Fact]
    public void A_click_on_a_hero_who_is_introduced_leaves_no_window_over_the_battle()
    {
        m_game.Enter(new HomePhase());
        GameManager.Instance.SetNextPhase(new CombatPhase(new SampleBattle(m_game, 12, SampleBattle.THREE_HEROES, 12, "creaseman").SetUp));
        m_game.RunUntil(() => UiDriver.Look().Exists(IsIntroduced));
        UiDriver.Click(UiDriver.Look().Find(IsIntroduced));
        m_game.RunUntil(() => LoadingScreen.IsHidden);
        Assert.False(UIManager.Instance.IsTableCovered);

        static bool IsIntroduced(VisibleElement sight) => sight.IsControl && sight.Path.Contains("CombatIntroUI") && sight.Path.Contains("m_playerAnchor");
    }

    [Fact]
    public void Of_several_teams_only_the_first_of_each_side_is_introduced()
    {
        m_game.Enter(new HomePhase());
        var setUp = new SampleBattle(m_game, 12, $"{SampleBattle.FIVE_HEROES} bodo-kettle thunder-ama", 12, "creaseman lint", "lampmoth").SetUp;
        GameManager.Instance.SetNextPhase(new CombatPhase(setUp));
        m_game.RunUntil(() => UiDriver.Look().Exists(static sight => sight.Path.Contains("CombatIntroUI")));

        Assert.Equal((5, 2), (CountOf("m_playerAnchor"), CountOf("m_enemyAnchor")));
        Assert.Equal($"{setUp.PlayerTeam!.Split(5)[0].GetTeamPower(m_game.Session):N0}", TextOf("CombatIntroUI/m_playerPowerText"));

        static int CountOf(string side) => UiDriver.Find<EntryListElement>($"CombatIntroUI/{side}").EntryCount;
    }

    [Theory]
    [InlineData(true, "50%")]
    [InlineData(false)]
    public void The_loading_screen_shows_health_only_if_wounds_from_earlier_fights_count(bool countsWounds, params string[] shown)
    {
        m_game.Enter(new HomePhase());
        var setUp = new SampleBattle(m_game, 12, "pip-cinderbrush", 12, "creaseman").SetUp;
        setUp.HealthPersistsAcrossCombats = countsWounds;
        setUp.PlayerTeam!.Combatants[0]!.m_remainingHealthPerc = 0.5f;
        GameManager.Instance.SetNextPhase(new CombatPhase(setUp));
        m_game.RunUntil(() => UiDriver.Look().Exists(static sight => sight.Path.Contains("CombatIntroUI")));

        Assert.Equal(shown, UiDriver.Look().Texts("CombatIntroUI").Where(static text => text.EndsWith('%')));
    }

    [Fact]
    public void A_foe_with_a_weaker_element_is_marked_as_weak()
    {
        var battle = new SampleBattle(m_game, 12, "pip-cinderbrush", 1, "blotter").Enter();

        Input.Feed(new InputEvent(Key.None, false, SampleBattle.PointOf(battle.AwaitChoice().TargetableCombatants[0])));
        m_game.App.Run(0.1f);

        Assert.Contains(UiDriver.Look(), sight => sight.Path.Contains("m_note") && sight.Text.StartsWith("Weak spot", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("sir-bristlecomb", Key.D3)] // all foes
    [InlineData("nettie-shard", Key.D2)] // strikes a random foe three times
    public void Pointing_at_a_foe_highlights_all_targets_of_the_chosen_skill(string hero, Key skill)
    {
        var battle = new SampleBattle(m_game, 12, hero, 1, "creaseman lampmoth lint").Enter();
        Input.Feed(new InputEvent(Key.None, false, SampleBattle.PointOf(battle.AwaitChoice().TargetableCombatants[0])));
        m_game.App.Run(0.1f);
        Assert.Equal(1, RingsOfTargets());

        UiDriver.Press(skill);
        m_game.App.Run(0.1f);
        Assert.Equal(3, RingsOfTargets());

        // One more ring marks the fighter whose turn it is.
        static int RingsOfTargets() => Scene.All<GroundRing>().Count - 1;
    }

    [Fact]
    public void A_lesson_can_keep_the_player_from_choosing_another_skill()
    {
        var input = Enter("creaseman lampmoth lint").AwaitChoice().InputHandler!;
        var attack = input.SelectedSkill;

        using (new LessonStep(m_game, """{ "$type": "ForceSkillButtonsNonInteractableAction" }"""))
            UiDriver.Press(Key.D2);
        Assert.Same(attack, input.SelectedSkill);

        UiDriver.Press(Key.D2);
        Assert.NotSame(attack, input.SelectedSkill);
    }

    [Fact]
    public void The_skills_leave_the_screen_while_one_is_used_and_while_a_new_wave_arrives()
    {
        var battle = new SampleBattle(m_game, 14, SampleBattle.THREE_HEROES, 1, "lint", "lint").Enter();
        battle.Click(battle.AwaitChoice().TargetableCombatants[0]);
        m_game.RunUntil(() => battle.Combat.WaveManager.EnemyWaveNumber == 2);
        Assert.False(ShowsSkills());

        battle.AwaitChoice();
        m_game.App.Run(0.3f);
        Assert.True(ShowsSkills());

        static bool ShowsSkills() => UiDriver.Look().Exists(static sight => sight.Path.Contains("m_skillAnchor") && sight.Middle.Y > 0);
    }

    [Fact]
    public void The_second_in_the_order_of_turns_acts_next()
    {
        var battle = Enter("creaseman lampmoth lint");
        var hero = battle.AwaitChoice();
        var second = TurnForecast.Of(battle.Combat).ElementAt(1);

        battle.Click(hero.TargetableCombatants[0]);
        m_game.RunUntil(() => battle.Combat.ActiveCombatant is { } next && next != hero);

        Assert.Equal(second.Template!.name, battle.Combat.ActiveCombatant!.Template!.name);
    }

    [Fact]
    public void A_click_in_the_order_of_turns_tells_all_about_a_foe()
    {
        Enter("creaseman lampmoth lint").AwaitChoice();

        m_game.Click("CombatHUDUI/lint");

        Assert.Equal("Lint", TextOf("FighterInspectorNoRank/m_nameText"));
        Assert.NotEmpty(Scene.All<SkillEntry>());
        m_game.Click("FighterInspectorNoRank/m_back");
    }

    [Fact]
    public void The_page_about_a_fighter_opens_at_its_top_wherever_the_previous_one_was_left()
    {
        Enter("creaseman lampmoth lint").AwaitChoice();
        foreach (var foe in new[] { "lint", "lampmoth" })
        {
            m_game.Click($"CombatHUDUI/{foe}");
            var page = UIManager.Instance.GetUI<InCombatCharacterInspectorUI>()!.Owner.GetBelow<ScrollView>()!;
            Assert.Equal(1, page.Position.Y, 0.001f);
            page.Position = default;
            m_game.Click("FighterInspectorNoRank/m_back");
        }
    }

    [Fact]
    public void A_foe_is_attacked_however_long_the_press_lasts()
    {
        var hero = Enter("lint").AwaitChoice();
        var point = SampleBattle.PointOf(hero.TargetableCombatants[0]);

        Input.Feed(new InputEvent(Key.Mouse0, true, point));
        m_game.App.Run(1);
        Input.Feed(new InputEvent(Key.Mouse0, false, point));
        m_game.App.Frame(0.1f);

        Assert.Equal((false, false), (UIManager.Instance.IsOpen<InCombatCharacterInspectorUI>(), hero.Waiting));
    }

    [Fact]
    public void Holding_a_skill_explains_it_and_does_not_choose_it()
    {
        Enter("lint").AwaitChoice();
        var card = UiDriver.Look().Control("CombatHUDUI/m_skillAnchor/m_button")!.Value.Middle;
        List<string> heard = [];
        Mixer.Played += heard.Add;

        Input.Feed(new(Key.Mouse0, true, card, PointerId: 1));
        m_game.App.Run(0.6f);

        Assert.Equal(TextOf("CombatHUDUI/m_skillAnchor/m_nameText"), TextOf("SkillTooltipVisual/m_name"));
        Assert.Equal("Always ready", TextOf("SkillTooltipVisual/m_cooldownText"));
        Assert.Equal(DiceOn(Scene.All<CombatSkillEntry>()[0]), DiceOn(Scene.All<SkillTooltipVisual>()[0]));
        Input.Feed(new(Key.Mouse0, false, card, PointerId: 1));
        m_game.App.Run(0.1f);
        Assert.Empty(heard);

        static List<Sprite?> DiceOn(Component card) =>
            card.Owner.All<Image>().FindAll(static image => image.Owner.Name == "m_diceIcons").ConvertAll(static image => image.Sprite);
    }

    [Fact]
    public void The_sheet_of_a_fighter_lists_its_passives_and_every_effect_that_has_a_picture()
    {
        Enter("the-long-candle").AwaitChoice();

        m_game.Click("CombatHUDUI/the-long-candle");

        var texts = UiDriver.Look().Texts("FighterInspectorNoRank");
        Assert.Equal(["Alight", "Burning Down"], texts.Intersect(["Alight", "Burning Down"]));
    }

    [Fact]
    public void A_boss_that_gains_levels_shows_its_new_health_at_once_and_only_the_guild_boss_grows_larger()
    {
        var battle = Enter("the-great-blot");
        var boss = battle.AwaitChoice().TargetableCombatants[0];
        var before = boss.MaxHealth;

        boss.BoostLevel(m_game.Session.GuildSettings.GuildBossGrowthStages[^1].m_level - boss.ProgressState!.m_level, immediately: true);
        m_game.App.Run(0.1f);

        Assert.True(boss.MaxHealth > before);
        Assert.Equal(1, ((CombatantAppearanceVisual)boss.Visual!).Owner.LocalScale.X);
        Assert.Contains(UiDriver.Look(), sight => sight.Text == $"{before:N0} / {boss.MaxHealth:N0}");
    }

    [Fact]
    public void The_fallen_leave_the_order_of_turns_at_the_end_of_the_turn()
    {
        var battle = new SampleBattle(m_game, 30, "pip-cinderbrush", 1, "lint lint").Enter();
        var hero = battle.AwaitChoice();
        var foe = hero.TargetableCombatants[0];

        battle.Click(foe);
        m_game.RunUntil(() => !foe.IsAlive);
        Assert.Equal(3, CountLine());
        m_game.RunUntil(() => battle.Combat.ExecutingCombatStep.TurnStep is CombatTurnStep.DeInit or CombatTurnStep.Init);
        Assert.Equal(2, CountLine());

        static int CountLine() => Scene.All<CombatLineEntry>().Count(entry => entry.IsLive);
    }

    [Fact]
    public void The_fight_goes_on_while_a_fighter_falls_unless_it_was_the_last_of_its_side()
    {
        var battle = Enter("lint creaseman").Combat;
        m_game.RunUntil(() => battle.Stage!.IsReady);

        battle.KillCombatant(battle.Enemy(0));
        Assert.True(battle.Stage!.IsReady);
        battle.KillCombatant(battle.Enemy(1));
        Assert.False(battle.Stage!.IsReady);
    }

    [Fact]
    public void The_entrance_of_a_summoned_fighter_is_shown_before_the_fight_goes_on()
    {
        var battle = Enter("lint hills/the-long-candle");
        battle.AwaitChoice();
        var boss = battle.Combat.Enemy(1);
        battle.Combat.KillCombatant(battle.Combat.Enemy(0));
        battle.Click(boss);
        battle.Combat.ForceNextCombatant(boss);
        battle.Combat.ForceNextCombatant(boss);
        m_game.RunUntil(() => battle.Combat.Enemy(0).IsAlive, 30);
        var figure = (CombatantAppearanceVisual)battle.Combat.Enemy(0).Visual!;
        var actions = battle.Combat.ActionRecords.Count;

        m_game.RunUntil(() =>
        {
            Assert.True(!figure.IsBusy || battle.Combat.ActionRecords.Count == actions);
            return !figure.IsBusy;
        });
        var name = UiDriver.Look().Single(sight => sight.Text == "Running Wax");
        Assert.InRange(Vector2.Distance(name.Middle, SampleBattle.PointOf(battle.Combat.Enemy(0))), 0, 150);
    }

    [Fact]
    public void The_name_of_a_passive_that_attacks_appears_over_its_owner()
    {
        var battle = Enter("lint hills/the-long-candle");
        battle.AwaitChoice();
        var boss = battle.Combat.Enemy(1);
        battle.Click(boss);
        battle.Combat.ForceNextCombatant(boss);
        battle.Combat.ForceNextCombatant(boss);
        m_game.RunUntil(() => UiDriver.Look().Any(sight => sight.Text == "Running Wax"), 30);

        var name = UiDriver.Look().Single(sight => sight.Text == "Running Wax");
        Assert.InRange(Vector2.Distance(name.Middle, SampleBattle.PointOf(boss)), 0, 250);
    }

    [Fact]
    public void Effects_that_an_attacking_hero_gains_are_named_over_its_original_place()
    {
        var battle = Enter("creaseman");
        var hero = battle.AwaitChoice();
        var home = SampleBattle.PointOf(hero);
        ((CombatantAppearanceVisual)hero.Visual!).Owner.Position += 4 * Vector3.UnitX;

        hero.ApplyAugment(hero, TestContent.Library.Get<AugmentTemplate>("augments/spines"), 1);
        m_game.App.Run(0.1f);

        Assert.InRange(UiDriver.Look().Single(sight => sight.Text == "Spines").Middle.X, home.X - 60, home.X + 100);
    }

    [Fact]
    public void A_boss_announces_its_next_move_and_the_dots_in_its_bar_are_explained()
    {
        const string WARNING = "Knock it flat before its next turn";
        var battle = Enter("the-long-candle");
        battle.AwaitChoice();
        var boss = battle.Combat.Enemy();
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Text.StartsWith(WARNING));

        boss.ApplyAugment(boss, TestContent.Library.Get<AugmentTemplate>("augments/last-flicker"), 1);
        m_game.App.Run(0.5f);
        Assert.Contains(UiDriver.Look(), sight => sight.Text.StartsWith(WARNING));

        var bar = ((CombatantAppearanceVisual)boss.Visual!).HealthBar!;
        PointAt(bar.Owner.GetBelow<SkillPip>()!.Owner);
        Assert.EndsWith("From the left: Run Down.", UiDriver.Find<Label>("TooltipBubble/m_instructionText").Text);

        // A hidden bar has no tooltips.
        PointAt(UiDriver.Find<SceneObject>("CombatHUDUI"));
        bar.FadeOut(true);
        PointAt(bar.Owner.GetBelow<SkillPip>()!.Owner);
        Assert.DoesNotContain(Scene.All<DialogPopup>(), static bubble => bubble.IsLive);

        void PointAt(SceneObject target)
        {
            Input.Feed(new InputEvent(Key.None, false, Canvas.Above(target)!.Camera.ToScreen(UICanvas.MiddleOf(target.Box!)).AsVector2()));
            m_game.App.Run(1);
        }
    }

    [Fact]
    public void A_trick_is_shown_by_one_sign_which_disappears_if_it_cannot_happen_again()
    {
        var battle = Enter("the-long-candle");
        battle.AwaitChoice();
        battle.Combat.TutorialBlockDeathForTeam(CombatTeamID.Enemy, true);
        var boss = battle.Combat.Enemy();
        boss.StatsContainer!.AddHealth((int)(boss.MaxHealth * -0.8f));
        battle.PlayByItself();

        Assert.Equal(1, Signs());
        m_game.RunUntil(() => battle.Combat.GetTurnCount(boss) > 0 && boss.HasAugment(TestContent.Id("augments/last-flicker")), 60);
        m_game.App.Run(0.1f);
        Assert.Equal(1, Signs());
        m_game.RunUntil(() => battle.Combat.ActiveCombatant != boss && !boss.HasAugment(TestContent.Id("augments/last-flicker")), 60);
        m_game.App.Run(0.1f);
        Assert.Equal(0, Signs());

        int Signs()
        {
            var bar = ((CombatantAppearanceVisual)boss.Visual!).HealthBar!.Owner;
            return bar.All<TrickSign>().Count(sign => sign.IsLive) + bar.All<AugmentEntry>().Count(sign => sign.IsLive && sign.Owner.Name == "last-flicker");
        }
    }

    [Theory]
    [InlineData(SampleBattle.FIVE_HEROES, "envelope blotter corner-cutter pinlet", "the-paperweight creaseman")]
    [InlineData(SampleBattle.THREE_HEROES, "creaseman lampmoth lint", "blot clip")]
    public void A_battle_on_screen_and_its_replay_agree(string heroes, string first, string second)
    {
        var battle = new SampleBattle(m_game, 18, heroes, 14, first, second).Enter();
        var whim = new Random(1);
        battle.Combat.SetCombatSpeed(CombatPlaySpeed.FourX);
        for (var choice = 0; choice < 4; choice++)
        {
            var hero = battle.AwaitChoice();
            UiDriver.Press(Key.D1 + whim.Next(3));
            battle.Click(hero.TargetableCombatants[whim.Next(hero.TargetableCombatants.Count)]);
        }
        battle.PlayByItself();
        battle.AwaitSummary();
        var played = battle.Combat.CreateSummary();

        var setUp = new SampleBattle(m_game, 18, heroes, 14, first, second).SetUp;
        var replay = CombatSimulator.StartSimulation(setUp, played.ActionRecords, m_game.Session);

        Assert.Equal(2, battle.Combat.WaveManager.EnemyWaveNumber);
        Assert.Equal(battle.Combat.GetResult(), replay.Result);
        Assert.Equal(SerializerBridge.ToJson(played), SerializerBridge.ToJson(replay.Summary));
    }

    [Fact]
    public void The_chosen_speed_is_shown_until_the_end()
    {
        var battle = Enter("lint");
        battle.AwaitChoice();
        battle.PlayByItself();
        HashSet<string> shown = [];
        m_game.RunUntil(() =>
        {
            shown.UnionWith(UiDriver.Look().Select(sight => sight.Text).Where(text => text is ['×', _]));
            return UIManager.Instance.IsOpen<CombatSummaryUI>();
        }, 600);

        Assert.Equal(["×4"], shown);
    }

    [Fact]
    public void Speed_and_auto_play_are_kept_for_the_next_battle_but_do_not_affect_the_hub_in_between()
    {
        Enter("the-paperweight").AwaitChoice();
        UiDriver.Click(Reflexes.SPEED);
        UiDriver.Click(Reflexes.AUTO_PLAY);
        Assert.True(TimeManager.Instance.TimeScale > 1);
        m_game.App.Run(1);

        m_game.Enter(new HomePhase());
        Assert.Equal(1, TimeManager.Instance.TimeScale);
        Assert.Empty(Scene.All<CombatantAppearanceVisual>());
        Assert.Empty(Scene.All<HealthBarUI>());

        var next = Enter("creaseman").Combat;
        Assert.Equal((CombatPlaySpeed.TwoX, true), (next.CombatSpeed, next.AutoPlay));
    }

    [Fact]
    public void While_the_menu_is_open_the_current_skill_ends_but_no_turn_begins_and_leaving_is_a_defeat()
    {
        var battle = Enter("the-paperweight creaseman");
        battle.AwaitChoice();
        battle.PlayByItself();
        m_game.RunUntil(() => battle.Combat.ExecutingCombatStep.TurnStep == CombatTurnStep.ExecuteSkill);
        UiDriver.Press(Key.Back);
        var turn = battle.Combat.CurrentTurn;
        m_game.App.Run(5);
        Assert.Equal((turn, CombatTurnStep.Init), (battle.Combat.CurrentTurn, battle.Combat.ExecutingCombatStep.TurnStep));

        m_game.Click("CombatSettingsUI/leave", "MessageBox/cancel");
        battle.AwaitSummary();

        Assert.Equal(EncounterResultType.Loss, battle.Combat.GetResult());
        Assert.False(UIManager.Instance.IsOpen<CombatHUDUI>());
    }

    [Fact]
    public void If_the_battle_ends_behind_the_menu_nobody_is_asked_any_more_whether_to_leave_it()
    {
        var battle = Enter("creaseman");
        battle.Click(battle.AwaitChoice().TargetableCombatants[0]);
        m_game.RunUntil(() => battle.Combat.ExecutingCombatStep.TurnStep == CombatTurnStep.ExecuteSkill);
        UiDriver.Press(Key.Back);
        m_game.App.Run(0.3f);
        UiDriver.Click("CombatSettingsUI/leave");
        battle.Combat.CSRSetCombatantHealth(CombatTeamID.Enemy, 0, 0);
        battle.AwaitSummary();

        Assert.Equal((false, false), (UIManager.Instance.IsOpen<CombatSettingsUI>(), UIManager.Instance.IsOpen<MessageBox>()));
        Assert.True(battle.Combat.GetResult().IsVictory());
    }

    [Fact]
    public void An_enemy_who_falls_in_their_own_turn_is_no_longer_shown_when_the_next_wave_arrives()
    {
        var battle = new SampleBattle(m_game, 12, "pip-cinderbrush", 12, "creaseman", "creaseman").Enter();
        battle.Combat.CSRSetCombatantInitiative(CombatTeamID.Enemy, 0, 5000);
        battle.AwaitChoice().CSRPassTurn();
        m_game.RunUntil(() => battle.Combat.ActiveCombatant is { OriginalTeam: CombatTeamID.Enemy });
        Assert.True(ShowsFighter());

        battle.Combat.CSRSetCombatantHealth(CombatTeamID.Enemy, 0, 0);
        m_game.RunUntil(() => battle.Combat.WaveManager.EnemyWaveNumber == 2);
        Assert.False(ShowsFighter());

        battle.AwaitChoice();
        Assert.True(ShowsFighter());

        static bool ShowsFighter() => UiDriver.Look().Exists(static sight => sight.Is("CombatHUDUI/m_turnPanel/m_activeNameText"));
    }

    private SampleBattle Enter(string enemies) => new SampleBattle(m_game, 12, SampleBattle.THREE_HEROES, 12, enemies).Enter();
}
