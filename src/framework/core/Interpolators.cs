global using FloatInterpolator = Quarn.Interpolator<float>;
global using Vector2Interpolator = Quarn.Interpolator<System.Numerics.Vector2>;
global using Vector3Interpolator = Quarn.Interpolator<System.Numerics.Vector3>;
global using Vector4Interpolator = Quarn.Interpolator<System.Numerics.Vector4>;
global using Float5Interpolator = Quarn.Interpolator<(System.Numerics.Vector3 value0, System.Numerics.Vector2 value1)>;
global using Float6Interpolator = Quarn.Interpolator<(System.Numerics.Vector3 value0, System.Numerics.Vector3 value1)>;
global using Float7Interpolator = Quarn.Interpolator<(System.Numerics.Vector4 value0, System.Numerics.Vector3 value1)>;
global using Float8Interpolator = Quarn.Interpolator<(System.Numerics.Vector4 value0, System.Numerics.Vector4 value1)>;
global using Float9Interpolator =
    Quarn.Interpolator<(System.Numerics.Vector3 value0, System.Numerics.Vector3 value1, System.Numerics.Vector3 value2)>;
