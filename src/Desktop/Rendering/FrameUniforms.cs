using Engine;

namespace Desktop.Rendering;

/// <summary>Calculates the values of a camera's picture that all shaders need, and uploads them.</summary>
internal sealed unsafe class FrameUniforms
{
    public const float LampNear = 2, LampFar = 40, LampWidth = 0.95f;

    /// <summary>How far the ground map extends around the point that the lamp is aimed at.</summary>
    public const float GroundHalf = 8;

    private readonly uint m_buffer;
    private FrameValues m_values;

    public FrameUniforms()
    {
        fixed (uint* id = &m_buffer) Gl.GenBuffers(1, id);
    }

    public Matrix4x4 LampView => m_values.LampView;

    /// <param name="groundTexels">The side length of the ground map.</param>
    public void Send(Camera camera, List<Light> lights, int width, int height, int groundTexels)
    {
        FillCamera(camera, width / (float)height, height);
        m_values.LampPower = m_values.SunPower = default;
        FillGround(Vector3.Zero, groundTexels);
        var glows = 0;
        foreach (var light in lights)
        {
            if ((light.Mask & camera.Mask) == 0) continue;
            var power = Linear(light.Color) * light.Strength;
            if (light.Kind == LightKind.Lamp) FillLamp(light, power, groundTexels);
            else if (light.Kind == LightKind.Sun)
            {
                m_values.SunAt = new(light.Owner.Position, 0);
                m_values.SunPower = power;
            }
            else if (glows < 4)
            {
                m_values.GlowAt[glows] = new(light.Owner.Position, light.Range);
                m_values.GlowPower[glows++] = power;
            }
        }
        for (; glows < 4; glows++) m_values.GlowAt[glows] = default;

        Gl.BindBuffer(Gl.UniformBuffer, m_buffer);
        fixed (FrameValues* data = &m_values) Gl.BufferData(Gl.UniformBuffer, sizeof(FrameValues), data, Gl.DynamicDraw);
        Gl.BindBufferBase(Gl.UniformBuffer, 0, m_buffer);
    }

    private void FillCamera(Camera camera, float aspect, int height)
    {
        var at = camera.Owner.Position;
        var angle = camera.FieldOfView * MathF.PI / 180;
        m_values.CameraView = Matrix4x4.CreateLookAtLeftHanded(at, at + camera.Owner.Forward, camera.Owner.Up) * (camera.IsOrthographic
            ? Matrix4x4.CreateOrthographicLeftHanded(2 * camera.OrthographicSize * aspect, 2 * camera.OrthographicSize, camera.Near, camera.Far) * OpenGlDepth
            : Perspective(angle, aspect, camera.Near, camera.Far));
        m_values.Eye = new(at, SceneEnvironment.Exposure);
        m_values.Room = Linear(SceneEnvironment.Ambient);
        m_values.Fog = Linear(SceneEnvironment.Fog) with { W = SceneEnvironment.FogEnd > SceneEnvironment.FogStart ? 1 / (SceneEnvironment.FogEnd - SceneEnvironment.FogStart) : 0 };
        var blur = camera.Aperture * height / 2 / MathF.Tan(angle / 2);
        m_values.Lens = new(blur, 1 / MathF.Max(camera.Focus, 0.01f), PostProcessing.MaxBlur, SceneEnvironment.FogStart);
    }

    private void FillLamp(Light lamp, Vector4 power, int groundTexels)
    {
        var at = lamp.Owner.Position;
        var forward = lamp.Owner.Forward;
        m_values.LampAt = new(at, lamp.Radius);
        m_values.LampPower = power with { W = LampNear };
        m_values.LampAxis = new(-forward, LampWidth);
        m_values.LampView = Matrix4x4.CreateLookAtLeftHanded(at, at + forward, lamp.Owner.Up) * Perspective(2 * MathF.Atan(LampWidth), 1, LampNear, LampFar);
        // A lamp that doesn't point down isn't aimed at any point of the table.
        FillGround(forward.Y < -0.1f ? at - forward * (at.Y / forward.Y) : at, groundTexels);
    }

    private void FillGround(Vector3 middle, int texels)
    {
        m_values.Area = new(middle.X - GroundHalf, middle.Z - GroundHalf, 0.5f / GroundHalf, texels * 0.5f / GroundHalf);
        m_values.GroundView = new(1 / GroundHalf, 0, 0, 0, 0, 0, -0.2f, 0, 0, 1 / GroundHalf, 0, 0, -middle.X / GroundHalf, -middle.Z / GroundHalf, 0.8f, 1);
    }

    /// <summary>Converts the depth range of System.Numerics, 0 to 1, to that of OpenGL, -1 to 1.</summary>
    private static Matrix4x4 OpenGlDepth => new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);

    private static Matrix4x4 Perspective(float angle, float aspect, float near, float far) =>
        Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(angle, aspect, near, far) * OpenGlDepth;

    private static Vector4 Linear(Color c) => new(MathF.Pow(c.R, 2.2f), MathF.Pow(c.G, 2.2f), MathF.Pow(c.B, 2.2f), 0);
}
