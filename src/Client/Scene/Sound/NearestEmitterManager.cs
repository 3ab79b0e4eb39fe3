namespace MORV.Client;

/// <summary>Chooses the place that is closest to the listener: the land on the table, or the room if there is none.</summary>
public sealed class NearestEmitterManager : AmbientSoundEmitterManager
{
    protected override float ActivationDelay => 2;

    protected override AmbientSoundEmitter? SelectEmitterToActivate()
    {
        var position = AudioManager.Instance.Listener?.Owner.Position ?? Vector3.Zero;
        (AmbientSoundEmitter? Emitter, float Distance) nearest = (null, float.MaxValue);
        foreach (var emitter in Emitters)
        {
            if (emitter.IsLive && Vector3.Distance(emitter.Owner.Position, position) is var distance && distance < nearest.Distance)
                nearest = (emitter, distance);
        }
        return nearest.Emitter;
    }
}
