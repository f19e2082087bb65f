/*
 * Reads a version and then a sign, compares the version's three numbers with those of
 * Device.AppVersion, and leaves both labels for the base class.
 */
using Paperlight;

namespace Skit;

/// <summary>"if_app_version,1.2.0,&gt;=,[YES],[NO]": compares a version with the program's, which stands on the right.</summary>
public class IFAppVersionCmd() : ConditionCmd("if_app_version")
{
    protected override bool Test(Reader reader)
    {
        Utility.ConvAppVersionStr2Num(reader.current, out int x, out int y, out int z);
        Utility.ConvAppVersionStr2Num(Device.AppVersion, out int ownX, out int ownY, out int ownZ);
        int order = -Utility.CompAppVersion(x, y, z, ownX, ownY, ownZ);
        // Anything but these four signs, an empty cell included, tests for equality.
        return reader.current switch
        {
            ">" => order > 0,
            ">=" => order >= 0,
            "<" => order < 0,
            "<=" => order <= 0,
            _ => order == 0,
        };
    }
}
