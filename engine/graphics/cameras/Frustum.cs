namespace Tideward.Engine.Graphics;

/// <summary>The six planes of a camera's view. The four sides are measured on the near plane, from the view axis.</summary>
public readonly record struct Frustum(float Left, float Right, float Bottom, float Top, float Near, float Far);
