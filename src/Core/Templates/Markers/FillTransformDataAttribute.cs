/// <summary>The editor fills the field from where an object stands. Fields of one group take the same object.</summary>
public sealed class FillTransformDataAttribute(FillTransformDataAttribute.TransformDataType transformData, int group = 0) : FieldMarkerAttribute
{
    public enum TransformDataType { Position, Rotation, Scale, LocalPosition, LocalRotation, LocalScale, COUNT }

    public TransformDataType TransformData => transformData;

    public int Group => group;
}
