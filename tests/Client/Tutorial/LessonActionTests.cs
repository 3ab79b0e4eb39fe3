using ActionResult = MORV.Shared.StatefulAction.ActionResult;

namespace MORV.Tests;

/// <summary>The actions that lessons consist of. Each runs as a step of its own, in the place that it is made for.</summary>
public sealed class LessonActionTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Tutorial_actions_work_in_the_hub()
    {
        m_game.Enter(new HomePhase());
        AssertAll(
            ("""{ "$type": "WaitForGamePhaseAction", "m_phase": "Board" }""", ActionResult.InProgress),
            ("""{ "$type": "WaitForGamePhaseAction", "m_phase": "None" }""", ActionResult.Succeeded),
            ("""{ "$type": "WaitForUIClosedAction", "m_nTID": "screens/Board/StashUI" }""", ActionResult.Succeeded),
            ("""{ "$type": "WaitForUIClosedAction", "m_nTID": "screens/Home/HomeUI" }""", ActionResult.InProgress),
            ("""{ "$type": "WaitForNetworkAction" }""", ActionResult.Succeeded),
            ("""{ "$type": "WaitForResolveCasinoCardAction" }""", ActionResult.InProgress),
            ("""{ "$type": "WaitUntilTalentTreeLoadedAction" }""", ActionResult.InProgress),
            ("""{ "$type": "TimedDelayAction", "m_timeDuration": 0 }""", ActionResult.Succeeded),
            ("""{ "$type": "TimedOverlayAction", "m_timeDuration": 60 }""", ActionResult.InProgress),
            ("""{ "$type": "PlaySoundAction", "m_soundToPlay": "coins" }""", ActionResult.Succeeded),
            ("""{ "$type": "FireAudioEventAction", "m_eventName": "Strike" }""", ActionResult.Succeeded),
            ("""{ "$type": "ForceButtonClickWithArrowAction", "m_objectName": "lettersButton" }""", ActionResult.InProgress),
            ("""{ "$type": "NamedButtonListenAction", "m_objectNames": ["lettersButton", "", "lettersButton"] }""", ActionResult.InProgress),
            ("""
                { "$type": "NamedObjectOverlayAction", "m_overlayPrefab": "screens/Tutorial/DarkVeil", "m_parentTag": "Tutorial",
                  "m_objectsToHighlight": ["lettersButton"] }
                """, ActionResult.Succeeded),
            ("""
                { "$type": "NamedPopupAction", "m_popupPrefab": "screens/Tutorial/Arrow", "m_parentTag": "Tutorial",
                  "m_objectToAttachTo": "lettersButton" }
                """, ActionResult.Succeeded),
            ("""{ "$type": "NamedObjectActiveAction", "m_objectsToHighlight": ["lettersButton"], "m_isActive": true }""", ActionResult.Succeeded),
            ("""{ "$type": "QueueCurrencyTravelAction", "m_currencyAmount": { "m_sku": "ZL-MORV2-BASIC-2", "m_amount": 50 } }""", ActionResult.Succeeded),
            ("""{ "$type": "StartCurrencyTravelAction", "m_originName": "lettersButton" }""", ActionResult.Succeeded),
            ("""{ "$type": "ForceCharacterLibrarySortPriorityAction", "m_tid": "heroes/sel-threewater" }""", ActionResult.Succeeded),
            ("""{ "$type": "ForceInventorySortPriorityAction", "m_tid": "dice/common/ember" }""", ActionResult.Succeeded),
            ("""{ "$type": "SlotCombatantsAction", "m_slotInfos": [{ "m_combatantTID": "heroes/sel-threewater", "m_slotID": 4 }] }""", ActionResult.Succeeded),
            ("""{ "$type": "Tutorial_BlockZigguratUpdateAction", "m_blockZigguratServiceUpdates": true }""", ActionResult.Succeeded),
            ("""{ "$type": "PlayDialogueAction", "m_dialogueTID": "dialogues/candle-row/opens" }""", ActionResult.InProgress));
        Assert.True(MORVGuildManager.Instance.IsTutorialInProgress);
        MORVTutorialServiceManager.Instance!.AbortAllTutorials();
        Assert.False(MORVGuildManager.Instance.IsTutorialInProgress);
        Assert.Equal(m_game.Session.Hero("sel-threewater").InventoryID, m_game.Session.BoardTeam[4]);

        DialogueManager.Instance.OnDialogueWindowSkipButton();
        m_game.Rest();
        AssertAll(
            ("""{ "$type": "OpenSummoningRevealUIAction", "m_combatantTIDs": ["heroes/button"] }""", ActionResult.Succeeded),
            ("""{ "$type": "OpenUIAction", "m_tid": "screens/Heroes/CharacterLibraryUI" }""", ActionResult.Succeeded));
        Assert.True(UIManager.Instance.IsOpen<SummoningRevealUI>() && UIManager.Instance.IsOpen<CharacterLibraryUI>());

        m_game.Enter(new HomePhase());
        new TeamShot().Show(m_game);
        NamedObject.RegisterName("list", UIManager.Instance.GetUI<CharacterSelectionUI>()!.Owner);
        AssertAll(("""
            { "$type": "ScrollToItem", "m_scrollRectName": "list", "m_scrollToItemName": "Hero{heroes/sel-threewater}", "m_showOverlay": true }
            """, ActionResult.Succeeded));
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void A_key_presses_the_button_that_a_lesson_points_at(Key key)
    {
        new LibraryShot().Show(m_game);
        using (new LessonStep(m_game, """{ "$type": "NamedButtonListenAction", "m_objectNames": ["libraryBackButton"] }"""))
            m_game.Press(key);
        Assert.False(UIManager.Instance.IsOpen<CharacterLibraryUI>());
    }

    [Fact]
    public void A_tutorial_points_at_its_button_in_a_window_of_any_size()
    {
        m_game.Enter(new HomePhase());
        using var step = new LessonStep(m_game, """{ "$type": "ForceButtonClickWithArrowAction", "m_objectName": "lettersButton" }""");
        m_game.App.Resize(new(500, 720));
        m_game.App.Run(0.1f);
        Assert.Equal(0, Vector3.Distance(NamedObject.GetNamedObject("lettersButton")!.Position, Scene.All<Popup>().Single().Owner.Position), 3);
    }

    [Fact]
    public void A_tutorial_that_starts_under_a_page_dims_nothing_until_the_page_has_closed()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/heroes");
        using var step = new LessonStep(
            m_game, """{ "$type": "ForceButtonClickAction", "m_objectName": "lettersButton", "m_overlayStyle": "Darkened" }""");
        m_game.App.Run(0.1f);
        Assert.False(IsDimmed());

        m_game.Press(Key.Back);
        Assert.True(IsDimmed());

        static bool IsDimmed() => Scene.All<TutorialVeil>().Single().Owner.All<Image>().Count > 1;
    }

    [Fact]
    public void Tutorial_actions_work_on_a_board()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        AssertAll(
            ("""{ "$type": "WaitForBoardInitOverlayAction", "m_waitForEmptyProcessorQueue": true }""", ActionResult.Succeeded),
            ("""{ "$type": "WaitForStaggeredTileAnimationAction" }""", ActionResult.Succeeded),
            ("""{ "$type": "WaitForMovementEndOverlayAction" }""", ActionResult.Succeeded),
            ("""{ "$type": "WaitForCurrentTurnAction" }""", ActionResult.Succeeded),
            ("""{ "$type": "HighlightTilesAction", "m_tileIndices": [3, 4] }""", ActionResult.Succeeded),
            ("""{ "$type": "ShakeCameraAction", "m_shakeMagX": [[0, 1], [1, 0]], "m_duration": 0.2 }""", ActionResult.Succeeded),
            ("""{ "$type": "PanCameraWithOverlayAction", "m_locationName": "toyShopNode" }""", ActionResult.Succeeded),
            ("""{ "$type": "HoldReleaseGoalAcceptAction", "m_hold": true }""", ActionResult.Succeeded));
        using (var replaced = new LessonStep(m_game, """{ "$type": "PanCameraWithOverlayAction", "m_locationName": "toyShopNode" }"""))
        {
            GameManager.Instance.CurrentGamePhase!.Camera!.PanCameraToScrollTarget(0, 0, null);
            m_game.RunUntil(() => replaced.Result == ActionResult.Succeeded);
        }
        Assert.True(HoldUpGoalAcceptStep.HoldUp);
        MORVTutorialServiceManager.Instance!.AbortAllTutorials();
        Assert.False(HoldUpGoalAcceptStep.HoldUp);

        AssertAll(("""{ "$type": "OpenStashUIAction", "m_mode": "Landing" }""", ActionResult.Succeeded));
        player.Await<StashUI>();
        using (var drawer = new LessonStep(m_game, """{ "$type": "WaitForStashAnimationsAction" }"""))
            m_game.RunUntil(() => drawer.Result == ActionResult.Succeeded);
        m_game.Press(Key.Back);

        // While the outcome is frozen, the thrown dice stay on the table.
        using var held = new LessonStep(m_game, """{ "$type": "FreezeOnDiceOutcomeAction" }""");
        using var shown = new LessonStep(m_game, """{ "$type": "WaitForDiceRollShownAction", "m_showOverlay": false }""");
        player.Throw(1);
        m_game.RunUntil(() => shown.Result == ActionResult.Succeeded);
        m_game.App.Run(5);
        Assert.Equal(0, player.Tile);
        held.Dispose();
        player.Continue();
        player.AssertOn(1);
    }

    [Fact]
    public void Tutorial_actions_work_in_a_battle()
    {
        var battle = new SampleBattle(m_game, 12, "pip-cinderbrush", 1, "lint pinlet clip").Enter();
        var hero = battle.AwaitChoice();
        var lint = hero.TargetableCombatants[0];
        var pinlet = hero.TargetableCombatants[1];

        AssertAll(
            ("""{ "$type": "WaitForActiveCombatantFromTeamOverlayAction", "m_teamID": "Player" }""", ActionResult.Succeeded),
            ("""{ "$type": "WaitForCombatantTargetSelectedAction" }""", ActionResult.InProgress),
            ("""{ "$type": "HighlightCombatantsAction", "m_highlights": [{ "m_positionID": 0 }, { "m_positionID": 9 }] }""", ActionResult.Succeeded),
            ("""{ "$type": "PauseCombatAction", "m_pause": true }""", ActionResult.Succeeded));
        Assert.True(battle.Combat.Paused);
        AssertAll(("""{ "$type": "PauseCombatAction" }""", ActionResult.Succeeded));
        Assert.False(battle.Combat.Paused);

        // The lesson's mark must remain when the pointer passes over the fighter.
        using (new LessonStep(m_game, $$"""{ "$type": "HighlightCombatantsAction", "m_highlights": [{ "m_positionID": {{lint.PositionIndex}} }] }"""))
        {
            foreach (var point in new[] { SampleBattle.PointOf(lint), default })
            {
                Input.Feed(new(Key.None, false, point));
                m_game.App.Run(0.1f);
            }
            Assert.True(IsMarked(lint));
        }
        Assert.False(IsMarked(lint));

        using (new LessonStep(m_game, """{ "$type": "ToggleCombatHealthbarsAction", "m_teamID": "All" }"""))
            Assert.True(IsBarHidden(lint));
        Assert.False(IsBarHidden(lint));

        var kill = $$"""{ "$type": "KillCombatantsAction", "m_killInfos": [{ "m_positionID": {{lint.PositionIndex}} }] }""";
        AssertAll(("""{ "$type": "BlockDeathForTeamAction", "m_teamID": "Enemy" }""", ActionResult.Succeeded), (kill, ActionResult.Succeeded));
        Assert.Equal(1, lint.CurrentHealth);

        // Only the marked enemy can be attacked, with fixed dice. After that, no fighter gets a turn.
        using var aim = new LessonStep(m_game, $$"""
            { "$type": "SetTargetableIndicatorsEnabledAction", "m_onlyShowIndicatorsOn": [{{pinlet.CombatantTID}}] },
            { "$type": "ForceClientDiceRollAction", "m_forcedRolls": [{ "m_faceIndex": 0 }] }, { "$type": "HoldUpCombatantTurnAction" }
            """);
        battle.Click(lint);
        Assert.True(hero.Waiting);
        battle.Click(pinlet);
        m_game.RunUntil(() => pinlet.HealthPercentage < 1);
        Assert.Null(DiceVisualizationManager.Instance.GetForcedRolls());
        m_game.App.Run(10);
        Assert.DoesNotContain(battle.Combat.AllCombatants, fighter => fighter.Waiting);

        // Skills stay disabled in the following turns, until all lessons end.
        AssertAll(("""{ "$type": "SetSkillButtonsEnabledAction" }""", ActionResult.Succeeded));
        aim.Dispose();
        var input = battle.AwaitChoice().InputHandler!;
        var attack = input.SelectedSkill;
        UiDriver.Press(Key.D3);
        Assert.Same(attack, input.SelectedSkill);
        MORVTutorialServiceManager.Instance!.AbortAllTutorials();
        Assert.True(CombatHUDUI.TutorialSkillButtonsEnabled);

        static CombatantAppearanceVisual FigureOf(CombatantInstance fighter) => (CombatantAppearanceVisual)fighter.Visual!;

        static bool IsBarHidden(CombatantInstance fighter) => FigureOf(fighter).HealthBar!.Owner.Get<Animator>()!.GetBool("bFade");

        static bool IsMarked(CombatantInstance fighter) => FigureOf(fighter).Owner.All<EffectHelper>().Exists(
            ring => AssetFactory.GetTIDFromObject(ring) == TestContent.Id("visuals/effects/ring-target"));
    }

    [Fact]
    public void Tutorial_conditions_evaluate_a_hero()
    {
        var drip = m_game.Session.Hero("sel-threewater").GetSkillSaveData(TestContent.Id("skills/sel-threewater/drip"))!;
        m_game.Session.GetItemSaveData(drip.GetEquippedItem(0))!.Progress.m_level = 3;
        AssertAll(
            Asks("CombatantIsOnTeamRequirement", "", passes: true),
            Asks("CombatantGearSlotFilledRequirement", "", passes: false),

            // A missing item counts as 0.
            Asks("CombatantGearIsAtProgressRequirement", """, "m_forProgression": "Level", "m_operatorType": "OPERATOR_EQUALS" """, passes: true),
            Asks("CombatantDiceSlotIsItemRequirement", """, "m_skillTID": "skills/sel-threewater/drip", "m_itemTID": "dice/bare/attack" """, passes: true),
            Asks("CombatantDiceSlotIsItemRequirement", """, "m_skillTID": "skills/sel-threewater/drip", "m_itemTID": "dice/common/ember" """, passes: false),
            Asks("CombatantDiceIsAtProgressRequirement", """
                , "m_skillTID": "skills/sel-threewater/drip", "m_forProgression": "Level", "m_operatorType": "OPERATOR_EQUALS", "m_numericValue": 3
                """, passes: true));
    }

    private static (string Action, ActionResult Result) Asks(string requirement, string fields, bool passes) => ($$"""
        { "$type": "RequirementsAction",
          "m_requirements": [{ "$type": "{{requirement}}", "m_combatantTID": "heroes/sel-threewater"{{fields}} }] }
        """, passes ? ActionResult.Succeeded : ActionResult.InProgress);

    /// <summary>Starts each action, polls it for a few frames, and cleans it up more than once, as a lesson does that is aborted.</summary>
    private void AssertAll(params (string Action, ActionResult Result)[] steps) => Assert.Equal(
        steps, steps.Select(step =>
        {
            using var run = new LessonStep(m_game, step.Action);
            m_game.App.Run(0.1f);
            var result = run.Result;
            run.Dispose();
            return step with { Result = result };
        }));
}
