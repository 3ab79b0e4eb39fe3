namespace MORV.Tests;

/// <summary>Actions that are started together, as in a step of a lesson. They are cleaned up when this object is disposed of.</summary>
internal sealed class LessonStep : IDisposable
{
    private readonly EventParticipant m_player;
    private readonly StatefulActionList m_actions;

    /// <param name="actions">The actions as in a lesson's file.</param>
    public LessonStep(GameRig game, string actions)
    {
        m_player = new(game.Session);
        var lesson = new TestTemplates().Read<TutorialNodeGraphTemplate>(
            $$"""{ "m_nodes": [{ "$type": "StatefulActionNodeTemplate", "m_actions": { "m_entries": [{{actions}}] } }] }""");
        m_actions = Assert.IsType<StatefulActionNodeTemplate>(lesson.Nodes.Single()).Actions;
        Assert.True(m_actions.CanStart(m_player, out var reason), reason);
        Assert.True(m_actions.Start(m_player));
    }

    public StatefulAction.ActionResult Result => m_actions.CheckResult(m_player);

    public void Dispose() => m_actions.CleanUp(m_player);
}
