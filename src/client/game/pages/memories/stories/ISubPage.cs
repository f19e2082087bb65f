using Quarn;

namespace Paperlight;

public static partial class Detail
{
    /// <summary>A level of the lists of stories. The page of stories shows the one on top of its stack.</summary>
    public interface ISubPage
    {
        /// <summary>Fills the page's list anew.</summary>
        void Show();

        void OnEvent(PageEvent ev);

        /// <summary>Something in the list was tapped.</summary>
        void OnQuery(PageEvent ev);

        /// <summary>Has the list show its entries as they are now.</summary>
        void UpdateList();
    }
}
