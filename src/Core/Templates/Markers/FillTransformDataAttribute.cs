/// <summary>Lets the editor fill the field with the placement of an object. Fields with the same group use the same object.</summary>
public sealed class FillTransformDataAttribute(FillTransformDataAttribute.TransformDataType transformData, int group = 0) : FieldMarkerAttribute
{
    public enum TransformDataType { Position, Rotation, Scale, LocalPosition, LocalRotation, LocalScale, COUNT }

    public TransformDataType TransformData => transformData;

    public int Group => group;
}
