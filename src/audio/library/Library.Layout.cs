/*
 * Keeps where the listener is and gives newly made sounds, music and instruments their place. Each
 * create method has the object made through the API from a bank handle, then passes the result and
 * the handle to Place, which sets the position or stops the sound if the layer is not active.
 * LayInitialize must therefore come before the listener is moved or an object is created;
 * LayRelease only clears the flag and leaves the listener and existing sounds alone.
 */
using System.Numerics;
using Engine;

namespace DWAL;

/// <summary>The layout layer: where the listener is, and sounds that have a place.</summary>
internal sealed partial class Library
{
    internal Listener Listener { get; private set; } = new(Vector3.Zero, Vector3.UnitZ, Vector3.UnitY);

    internal bool LayIsActive { get; private set; }

    internal Result LayInitialize()
    {
        LayIsActive = true;
        return Result.Done;
    }

    internal void LayRelease() => LayIsActive = false;

    internal Result LayListenerSetTransformation(
        float posx, float posy, float posz, float dirx, float diry, float dirz, float upx, float upy, float upz, bool isMove)
    {
        if (!LayIsActive)
            return Result.NotActive;
        Listener = new Listener(new Vector3(posx, posy, posz), new Vector3(dirx, diry, dirz), new Vector3(upx, upy, upz));
        return Result.Done;
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so the create call has filled dest before Place
    /// receives it by reference.
    /// </summary>
    internal Result LayCreateDynamicSoundObject(out ulong dest, ulong hBank, int soundnumber, ulong externalID) =>
        Place(API.dwalBankCreateSound(hBank, out dest, soundnumber, DWAL_SOUND_PORT.AUTO, externalID), ref dest);

    internal Result LayCreateDynamicSoundObjectWithParam(
        out ulong dest, ulong hBank, int soundnumber, float x, float y, float z, float audibleRange, float innerRange, ulong externalID)
    {
        var place = new SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM();
        // Has to come before the assignments below, which replace only the position and the two
        // ranges.
        place.InitializeParameter();
        (place.posX, place.posY, place.posZ) = (x, y, z);
        (place.audibleRange, place.innerRange) = (audibleRange, innerRange);
        return LayCreateDynamicSoundObjectWithDetailParam(out dest, hBank, soundnumber, place, externalID);
    }

    internal Result LayCreateDynamicSoundObjectWithDetailParam(
        out ulong dest, ulong hBank, int soundnumber, in SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM param, ulong externalID) =>
        Place(API.dwalBankCreateSound(hBank, out dest, soundnumber, DWAL_SOUND_PORT.AUTO, externalID), ref dest, param);

    internal Result LayCreateDynamicMusicObject(out ulong dest, ulong hBank, int soundnumber, ulong externalID) =>
        Place(API.dwalBankCreateMusic(hBank, out dest, soundnumber, DWAL_SOUND_PORT.AUTO, externalID), ref dest);

    internal Result LayCreateDynamicInstrumentObject(out ulong dest, ulong hBank, int soundnumber, ulong externalID) =>
        Place(API.dwalBankCreateInstrument(hBank, out dest, soundnumber, externalID), ref dest);

    /// <summary>Gives a sound that was just made its place, the listener's own unless another is given.</summary>
    private Result Place(int made, ref ulong dest, SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM? place = null)
    {
        // The handle decides whether there is something to place: if it names no Sound, the API's
        // own code is passed on.
        if (handles.Find(dest) is not Sound sound)
            return (Result)made;
        if (!LayIsActive)
        {
            // The sound exists by now, so it is stopped without a fade and its handle is withheld
            // from the caller; Update reclaims it once it is over.
            sound.Stop(0f);
            dest = Define.DWAL_INVALID_HANDLE;
            return Result.NotActive;
        }

        sound.SetPlace(place ?? sound.NewPlace(), false);
        return Result.Done;
    }
}
