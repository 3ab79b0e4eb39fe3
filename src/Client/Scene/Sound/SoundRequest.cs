namespace MORV.Client;

/// <param name="host">The object that the sound followed.</param>
public delegate void ClipFinishedCallback(SceneObject? host, string group);

/// <param name="Pitch">Null for the sound's own pitch.</param>
internal sealed record SoundRequest(string Group, int BankTemplateID, float Volume, float? Pitch, ClipFinishedCallback? OnClipFinished)
{
    /// <summary>The object that the sound follows.</summary>
    public SceneObject? Object { get; init; }

    /// <summary>Where the sound is played if it doesn't follow an object.</summary>
    public Vector3? Position { get; init; }
}
