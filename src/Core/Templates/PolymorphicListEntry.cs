/// <summary>An authored rule inside a template. It has no id. Its type is given by its <c>"$type"</c>.</summary>
[Tagged]
public abstract class PolymorphicListEntry : IValidatable
{
    public virtual void Check(ContentReport report)
    {
    }
}

/// <summary>An authored object that is stored in a field of a template.</summary>
public abstract class PolymorphicObject : PolymorphicListEntry;
