/// <summary>A weak reference that keeps the hash code of its target even after the target was collected.</summary>
public sealed class WeakRef<T>(T? target, bool trackResurrection = false) : WeakReference(target, trackResurrection) where T : class
{
    private readonly int m_hashcode = target?.GetHashCode() ?? 0;

    [PublicAPI] public new T? Target => base.Target as T;

    public override int GetHashCode() => m_hashcode;
}
