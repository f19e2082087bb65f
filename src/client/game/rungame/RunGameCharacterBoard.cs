using System;
using Engine;

namespace Paperlight;

/// <summary>A board with a number from 0 to 99.</summary>
public class RunGameCharacterBoard : Component
{
    private const int Highest = 99;

    public Renderer mesh_Num = null!;

    /// <summary>The units and the tens of numbers with two digits.</summary>
    public Renderer[] mesh_Nums = [];

    /// <summary>The digits of numbers that have only one.</summary>
    public Texture[] tex_Singles = [];

    public Texture[] tex_Doubles = [];

    /// <summary>What is below 0 is shown as 1, and what is too high as 99.</summary>
    public void SetNum(int num)
    {
        num = num < 0 ? 1 : Math.Min(num, Highest);
        bool isSingle = num < 10;
        mesh_Num.SceneObject.SetActive(isSingle);
        foreach (var digit in mesh_Nums)
            digit.SceneObject.SetActive(!isSingle);
        if (isSingle)
        {
            mesh_Num.Material!.MainTexture = tex_Singles[num];
            return;
        }

        mesh_Nums[0].Material!.MainTexture = tex_Doubles[num % 10];
        mesh_Nums[1].Material!.MainTexture = tex_Doubles[num / 10];
    }
}
