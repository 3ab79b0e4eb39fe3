namespace MORV.Client;

/// <summary>The place that is nearest to the listener is heard: the land on the table, and without one the room.</summary>
public sealed class NearestEmitterManager : AmbientSoundEmitterManager
{
    protected override float ActivationDelay => 2;

    protected override AmbientSoundEmitter? SelectEmitterToActivate()
    {
        var ear = AudioManager.Instance.Listener?.Owner.Position ?? Vector3.Zero;
        (AmbientSoundEmitter? Emitter, float Distance) nearest = (null, float.MaxValue);
        foreach (var emitter in Emitters)
        {
            if (emitter.IsLive && Vector3.Distance(emitter.Owner.Position, ear) is var distance && distance < nearest.Distance)
                nearest = (emitter, distance);
        }
        return nearest.Emitter;
    }
}
