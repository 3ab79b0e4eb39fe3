namespace MORV.Client;

/// <summary>The scenery of a battle, with its camera and the named nodes for fighters and dice.</summary>
public sealed class WaveBackdropVisual : AppearanceVisual
{
    private const float ENDING_SECONDS = 0.9f;

    private static readonly Curve sm_hop = new((0, 0), (0.5f, 0.6f), (1, 0));

    [FromLayout] private readonly string m_musicPlaylist = "battle";

    /// <summary>Variants of the scenery. The battle's owner selects one of them.</summary>
    [FromLayout] private readonly List<SceneObject> m_environmentStates = [];

    /// <summary>The camera positions for the stages of a growing boss, starting with the first stage.</summary>
    [FromLayout] private readonly List<SceneObject> m_cameraStages = [];

    [FromLayout] private readonly Curve? m_shakeCurve;

    private bool m_hasPushedState;
    private Routine? m_glide;

    public BaseCamera Camera => field ??= Owner.GetBelow<BaseCamera>(inactiveToo: true)!;

    public static WaveBackdropVisual? Open(CombatInstance battle)
    {
        var backdropTID = battle.InitInfo.WaveBackdropTID is not tid.NULL and var own ? own : battle.Settings.m_defaultBackdropTID;
        var backdrop = GameObjectPool.GetFromPool<WaveBackdropVisual>(backdropTID);
        backdrop?.Initialize(battle);
        return backdrop;
    }

    /// <summary>Finds a node by its name, such as "FriendlyPosition_01" or "EnemyMelee_03".</summary>
    public SceneObject? GetNode(CombatTeamID side, string kind, int number) => GetNodeNamed($"{CombatInstance.TeamIDToArtNodeID(side)}{kind}_{number:00}");

    public SceneObject? GetDiceNode(CombatTeamID side) => GetNodeNamed($"{CombatInstance.TeamIDToArtNodeID(side)}Dice");

    /// <summary>Adjusts the camera and the light to a boss that has grown.</summary>
    public void SetGrowthStage(GuildBossGrowthStage stage, bool immediate)
    {
        if (m_cameraStages.ElementAtOrDefault(stage.m_cameraStage - 1) is { } view)
        {
            m_glide?.Cancel();
            m_glide = StartRoutine(Glide(view, immediate ? 0 : stage.m_growthCurve?.LastTime ?? 0));
        }
        if (stage.m_renderState != tid.NULL)
            SetRenderState(stage.m_renderState);
    }

    /// <summary>Shows the final picture: the surviving winners stand at the left, beside the summary, and all others lie in front of them.</summary>
    public void ShowEnding(CombatInstance battle)
    {
        var won = battle.InitInfo.OwnerOnScreen()?.HasWon(battle) ?? battle.EndState == CombatEndState.Victory;
        var winners = won ? CombatTeamID.Player : CombatTeamID.Enemy;
        foreach (var group in battle.AllCombatants.GroupBy(fighter => fighter.OriginalTeam != winners ? "Loser" : fighter.IsAlive ? "Winner" : "Fallen"))
        {
            // If the enemies have won, their dead stay where they are.
            if (group.Key == "Fallen" && !won)
                continue;

            // Put bosses first, because they are wide. At either end of the row they would be half outside the picture, or behind the summary.
            var shown = group.OrderByDescending(fighter => fighter.Template!.PresentsAsBoss()).ToList();

            // There is room for four side by side. Five stand in two rows.
            var places = group.Key == "Winner" && shown.Count == 4 ? "WinnerOfFour" : group.Key;
            foreach (var (index, fighter) in shown.Index())
            {
                if (fighter.Visual is not CombatantAppearanceVisual figure)
                    continue;
                figure.OnBattleEnded(standing: group.Key == "Winner");
                figure.MoveToLocation(GetNodeNamed($"{places}_{index + 1:00}"), 0.5f + index * 0.08f, null, sm_hop, null);
            }
        }
        if (GetNodeNamed("EndingView") is { } view)
        {
            m_glide?.Cancel();
            m_glide = StartRoutine(Glide(view, ENDING_SECONDS));
        }
        AudioManager.StopMusic();
    }

    public override void Deinit()
    {
        SetRenderState(tid.NULL);
        Camera.Shake.CancelAllShake();
        Camera.CameraMoveAnchor.LocalRotation = Quaternion.Identity;
        base.Deinit();
    }

    public void OnWaveChanged(CombatTeamID side, int waveIndex)
    {
        if (side != CombatTeamID.Enemy)
            return;
        AnimatorWrapper?.SetInteger("nWave", waveIndex);
        AnimatorWrapper?.SetTrigger("tNextWave");
    }

    private void Initialize(CombatInstance battle)
    {
        var setUp = battle.InitInfo;
        Owner.IsActive = true;
        Owner.GetBelow<FighterPicker>()?.Combat = battle;

        var shown = Math.Min(setUp.Owner?.GetEnvironmentStateIndex(battle.GameSession) ?? 0, m_environmentStates.Count - 1);
        foreach (var (index, state) in m_environmentStates.Index())
            state.IsActive = index == shown;

        SetRenderState(setUp.WaveBackdropRenderStateTID);
        if (m_musicPlaylist != "")
            AudioManager.StartMusic(m_musicPlaylist);
        AnimatorWrapper?.SetInteger("nWave", 0);
        Listen(battle, nameof(battle.OnWaveChanged), OnWaveChanged);
    }

    /// <summary>Replaces the light that this scenery has set; 0 restores the room's own light.</summary>
    private void SetRenderState(int stateTID)
    {
        if (m_hasPushedState)
            EnvironmentRenderStateManager.Instance.PopState();
        m_hasPushedState = stateTID != tid.NULL;
        if (m_hasPushedState)
            EnvironmentRenderStateManager.Instance.PushState(stateTID, this);
    }

    [AnimatorEvent]
    private void ShakeCamera(float seconds) => Camera.Shake.AddShake(m_shakeCurve, m_shakeCurve, m_shakeCurve, seconds);

    /// <param name="view">The target position. Its rotation is added to the camera's own angle.</param>
    private IEnumerator Glide(SceneObject view, float seconds)
    {
        var rig = Camera.CameraMoveAnchor;
        var from = Camera.CameraMoveAnchor.Position;
        var focus = Camera.Camera.Focus;
        return Smooth.Over(seconds, t =>
        {
            var part = Smooth.Step(0, 1, t);
            rig.Position = Vector3.Lerp(from, view.Position, part);
            rig.Rotation = Quaternion.Slerp(Quaternion.Identity, view.Rotation, part);
            Camera.Camera.Focus = focus * rig.Position.Length() / from.Length();
        }, () => TimeManager.Instance.DeltaTimeScaledPause);
    }
}
