namespace MORV.Client;

/// <param name="host">What the sound followed.</param>
public delegate void ClipFinishedCallback(SceneObject? host, string group);

/// <summary>A sound that somebody has asked for.</summary>
/// <param name="Pitch">Null: the sound's own.</param>
internal sealed record SoundRequest(string Group, int BankTemplateID, float Volume, float? Pitch, ClipFinishedCallback? OnClipFinished)
{
    /// <summary>What it follows.</summary>
    public SceneObject? Object { get; init; }

    /// <summary>Where it is heard from, if it follows nothing.</summary>
    public Vector3? Position { get; init; }
}
